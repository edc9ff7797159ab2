/*
 * Checks the size of the canvas for windows of different shapes, and the conversion of points
 * between world, viewport and screen. Each test has its own game with an entered scene, in which
 * Add builds the main camera.
 */
namespace Engine.Tests;

public sealed class CameraTests : IDisposable
{
    readonly GameProcess game = new();

    public CameraTests() => game.Scenes.Enter(new("Test"));

    public void Dispose() => game.Dispose();

    static Camera Add(Vector3 position, Vector3 euler, Action<Camera>? change = null)
    {
        var built = new SceneObject("Camera") { Tag = Camera.MainTag, LocalPosition = position, LocalEulerAngles = euler };
        var camera = built.Add<Camera>();
        // The changes come before Wake, so the camera wakes with its final settings.
        change?.Invoke(camera);
        built.Wake();
        return camera;
    }

    [Theory]
    [InlineData(1280, 720, 1827, -1251.8f, 0)]      // wide: the canvas stands in the middle
    [InlineData(720, 1280, 1370.25f, 0, 0)]
    [InlineData(600, 800, 1827, 0, 0)]
    [InlineData(400, 1000, 1370, 0, -494.5f)]       // very narrow: the window is higher than the canvas
    public void TheWidthOfTheCanvasHasLimits(int width, int height, float canvas, float left, float lowest)
    {
        Screen.Resize(width, height);
        // The canvas is 2436 units high. At 1280 x 720 the window is 4330.7 units wide, and the
        // 2503.7 beyond the canvas split into 1251.8 on each side. At 400 x 1000 the width stops
        // at 1370, so the window is 3425 units high and reaches 494.5 below the canvas.
        Assert.Equal(canvas, Screen.Width, 0.5f);
        Assert.Equal(left, Screen.WindowLowest.X, 0.8f);
        Assert.Equal(lowest, Screen.WindowLowest.Y, 0.8f);
        // Pixels count from the top, while canvas heights grow upwards.
        Assert.Equal(Screen.WindowHighest.Y, Screen.FromPixel(new(0, 0)).Y, 0.1f);
    }

    [Fact]
    public void WorldToViewportGivesPlaceAndDistance()
    {
        var camera = Add(new(0, 10, -10), new(45, 0, 0));
        Assert.Same(camera, Camera.Main);
        var middle = camera.WorldToViewport(Vector3.Zero);
        // Z is the distance: the camera looks down at 45 degrees from 10 up and 10 back, so the
        // origin is √200 away. Behind the camera Z is negative.
        Assert.Equal(new Vector3(0.5f, 0.5f, MathF.Sqrt(200)), middle, Near);
        var aside = camera.WorldToViewport(new(2, 1, 1));
        Assert.True(aside is { X: > 0.5f, Y: > 0.5f });
        Assert.True(camera.WorldToViewport(new(0, 20, -20)).Z < 0);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void PointsConvertToTheScreenAndBack(bool orthographic, bool canvas)
    {
        var camera = Add(new(3, 12, -8), new(50, 20, 0), camera =>
        {
            camera.IsOrthographic = orthographic;
            camera.SeesCanvas = canvas;
            camera.LensShift = new(0.1f, -0.2f);
        });
        var point = new Vector3(4, 0.5f, 2);
        var screen = camera.WorldToScreen(point);
        Assert.Equal(point, camera.ViewportToWorld(camera.WorldToViewport(point)), Near);
        var ray = camera.RayThrough(new(screen.X, screen.Y));
        // The point lies at height 0.5, so the ray through its screen position must cross that
        // height at the point itself.
        Assert.Equal(point, ray.AtHeight(0.5f)!.Value, Near);
    }

    static bool Near(Vector3 expected, Vector3 actual) => Vector3.Distance(expected, actual) < 0.01f;
}
