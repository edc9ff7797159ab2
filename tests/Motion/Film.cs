namespace Motion;

/// <summary>Takes pictures of a fight at intervals, and saves them together as one sheet.</summary>
sealed class Film : IDisposable
{
    const int Width = 360, Height = 400, WideWidth = 1280, WideHeight = 720;
    const float Pitch = 30, FieldOfView = 30;

    /// <summary>Metres between the fighter and the camera's near plane.</summary>
    const float Room = 1.3f;

    readonly PictureTaker pictures = new(Width, Height) { IsFine = true };
    readonly PictureSheet sheet = new();

    /// <summary>The camera's direction in degrees: 0 looks to the far side of the stage, 90 to the right.</summary>
    public float Yaw = 50;

    /// <summary>How far from the fighters the camera stands, in metres.</summary>
    public float Distance = 5.2f;

    /// <summary>Uses the player's camera, instead of one near the fighters.</summary>
    public bool IsWide;

    /// <param name="every">the number of frames from one picture to the next, at 60 frames a second</param>
    public void Take(Fight fight, Func<Vector3> middle, int every, Action work)
    {
        var frame = 0;
        fight.Played += TakeOne;
        work();
        fight.Played -= TakeOne;

        void TakeOne()
        {
            if (frame++ % every != 0) return;
            if (IsWide) sheet.Add(WideWidth, WideHeight, TakeWide(), shrink: 2);
            else sheet.Add(Width, Height, TakeNear(middle()));
        }
    }

    public void Save(string path) => sheet.Save(path);

    public void Dispose() => pictures.Dispose();

    byte[] TakeWide()
    {
        pictures.Resize(WideWidth, WideHeight);
        return pictures.Take();
    }

    byte[] TakeNear(Vector3 middle)
    {
        var camera = Camera.Main!;
        var (eye, place, turn) = (camera.Object, camera.Object.Position, camera.Object.Rotation);
        var (angle, near) = (camera.FieldOfView, camera.Near);
        var canvases = Canvas.All.ToList();
        foreach (var canvas in canvases) canvas.IsEnabled = false;
        eye.Rotation = Rotations.Yaw(Yaw) * Rotations.About(Vector3.UnitX, Pitch);
        eye.Position = middle + new Vector3(0, 0.8f, 0) - eye.Forward * Distance;
        // Things between the fighter and the camera are left out.
        (camera.FieldOfView, camera.Near) = (FieldOfView, Distance - Room);
        var dots = pictures.Take();
        eye.Position = place;
        eye.Rotation = turn;
        camera.FieldOfView = angle;
        camera.Near = near;
        foreach (var canvas in canvases) canvas.IsEnabled = true;
        return dots;
    }
}
