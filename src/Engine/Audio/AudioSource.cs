using System.Numerics;

namespace Engine;

/// <summary>Plays a clip. If <see cref="SpatialBlend"/> is above 0, the sound depends on where the object is, seen from the main camera.</summary>
public sealed class AudioSource : Component
{
    const float SpeedOfSound = 343;

    static readonly PerProcess<State> state = new();

    VoiceId voice;
    float lastDistance = -1;
    float speedAway;

    public AudioClip? Clip;

    public float Volume = 1;

    /// <summary>The speed of the clip, which also changes its pitch. From -3 to 3; below 0 the clip plays backwards.</summary>
    public float Pitch = 1;

    public bool Loop;

    public bool PlaysWhenEnabled;

    /// <summary>When too many sounds play, the sounds with the highest numbers are dropped first.</summary>
    public int Priority = 128;

    public MixerGroup? Group;

    /// <summary>How much the object's place changes the sound, from 0 (not at all) to 1 (fully).</summary>
    public float SpatialBlend;

    public float DopplerLevel = 1;

    /// <summary>How wide the sound is, in degrees. At 0 it comes from one point, at 180 equally from left and right.</summary>
    public float Spread;

    /// <summary>Up to this distance from the camera, the sound has its full volume.</summary>
    public float MinDistance = 1;

    /// <summary>From this distance on, the sound is silent if <see cref="SpatialBlend"/> is 1.</summary>
    public float MaxDistance = 500;

    /// <summary>True while the clip plays, and also during the delay before it starts.</summary>
    public bool IsPlaying => Mixer.Current.IsPlaying(voice);

    /// <summary>The present position in the clip, in seconds.</summary>
    public float Position => Mixer.Current.PositionOf(voice);

    /// <param name="delay">in real seconds</param>
    public void Play(float delay = 0)
    {
        Stop();
        if (Clip == null || !IsActive) return;
        (lastDistance, speedAway) = (-1, 0);
        voice = Mixer.Current.Play(Clip, AsHeard(), delay);
        state.Value.Add(this);
    }

    /// <summary>Starts the clip when the other source reaches the given second. From then on, both play in step.</summary>
    public void Join(AudioSource other, float second)
    {
        // The delay keeps the clip silent until the next line sets its real start.
        Play(delay: 1);
        Mixer.Current.Join(voice, other.voice, second);
    }

    public void Stop() => Mixer.Current.Stop(voice);

    protected override void Enabled()
    {
        if (PlaysWhenEnabled) Play();
    }

    protected override void Disabled() => Stop();

    VoiceSettings AsHeard()
    {
        var heard = new VoiceSettings { Volume = Volume, Pitch = Pitch, Loop = Loop, Priority = Priority, Group = Group };
        if (SpatialBlend <= 0 || Camera.Main is not { } camera) return heard;
        var way = Object.Position - camera.Object.Position;
        var length = way.Length();
        var fading = Math.Clamp((MaxDistance - length) / MathF.Max(MaxDistance - MinDistance, 0.001f), 0, 1);
        heard.Volume *= 1 + (fading - 1) * SpatialBlend;
        heard.Pan = SideOf(way, camera) * MathF.Cos(Spread * MathF.PI / 360) * SpatialBlend;
        heard.Pitch *= SpeedOfSound / (SpeedOfSound + Math.Clamp(speedAway * DopplerLevel * SpatialBlend, -100, 100));
        return heard;
    }

    /// <summary>Returns how far to the side the sound is: -1 at the left edge of the picture, 1 at the right edge.</summary>
    static float SideOf(Vector3 way, Camera camera)
    {
        var aside = Vector3.Dot(way, camera.Object.Right);
        var edge = Vector3.Dot(way, camera.Object.Forward) * camera.Reach.X;
        return aside == 0 ? 0 : Math.Clamp(aside / MathF.Max(edge, 0.001f), -1, 1);
    }

    void Follow(float seconds)
    {
        if (SpatialBlend > 0 && Camera.Main is { } camera && seconds > 0)
        {
            var distance = Vector3.Distance(Object.Position, camera.Object.Position);
            speedAway = lastDistance < 0 ? 0 : (distance - lastDistance) / seconds;
            lastDistance = distance;
        }
        Mixer.Current.Change(voice, AsHeard());
    }

    sealed class State
    {
        readonly List<AudioSource> playing = [];

        public State() => GameProcess.Current.On(FrameStep.End, Step);

        public void Add(AudioSource source)
        {
            if (!playing.Contains(source)) playing.Add(source);
        }

        void Step()
        {
            var mixer = Mixer.Current;
            if (!mixer.IsHeard) mixer.Skip(Time.RealDelta);
            for (var i = playing.Count - 1; i >= 0; i--)
            {
                if (playing[i].IsPlaying) playing[i].Follow(Time.RealDelta);
                else playing.RemoveAt(i);
            }
        }
    }
}
