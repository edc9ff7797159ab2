namespace Motion;

/// <summary>Takes pictures of a fight at intervals, and saves them as one sheet.</summary>
sealed class Film : IDisposable
{
    const int Width = 360, Height = 400, WideWidth = 1280, WideHeight = 720;
    const float Pitch = 30, FieldOfView = 30;

    const float MetresShownInFrontOfFighter = 1.3f;

    readonly PictureTaker pictures = new(Width, Height) { IsFine = true };
    readonly PictureSheet sheet = new();

    /// <summary>The camera's direction in degrees: 0 looks to the far side of the stage, 90 to the right.</summary>
    public float Yaw = 50;

    /// <summary>Metres from the camera to the fighters.</summary>
    public float Distance = 5.2f;

    /// <summary>True if the pictures show what the player sees. Otherwise the camera is close to the fighters.</summary>
    public bool IsWide;

    public void Take(Fight fight, Func<Vector3> middle, int framesPerPicture, Action work)
    {
        var frame = 0;
        fight.Played += TakeOne;
        work();
        fight.Played -= TakeOne;

        void TakeOne()
        {
            if (frame++ % framesPerPicture != 0) return;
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
        (camera.FieldOfView, camera.Near) = (FieldOfView, Distance - MetresShownInFrontOfFighter);
        var dots = pictures.Take();
        eye.Position = place;
        eye.Rotation = turn;
        camera.FieldOfView = angle;
        camera.Near = near;
        foreach (var canvas in canvases) canvas.IsEnabled = true;
        return dots;
    }
}
