using System.Numerics;

namespace Engine;

/// <summary>
/// Plays a clip, from everywhere or from the place of its object. Slow motion does not slow sounds. Switching the source off ends its sound.
/// </summary>
public sealed class AudioSource : Component
{
    const float SpeedOfSound = 343;

    static readonly PerProcess<State> state = new();

    VoiceId voice;
    float distance = -1;
    float approach;

    public AudioClip? Clip;

    public float Volume = 1;

    /// <summary>The factor for speed and pitch, from -3 to 3. Below 0 the clip plays backwards.</summary>
    public float Pitch = 1;

    public bool Loop;

    public bool PlaysWhenEnabled;

    /// <summary>When too many sounds play at once, sources with higher numbers are dropped first.</summary>
    public int Priority = 128;

    public MixerGroup? Group;

    /// <summary>How much the object's place matters: at 0 the clip sounds the same everywhere, at 1 it comes fully from that place.</summary>
    public float SpatialBlend;

    public float DopplerLevel = 1;

    /// <summary>How wide the source sounds: 0 comes from one point, 180 from both sides alike.</summary>
    public float Spread;

    /// <summary>Up to this distance the clip has its full volume. From there it fades evenly to silence at <see cref="MaxDistance"/>.</summary>
    public float MinDistance = 1;
    public float MaxDistance = 500;

    /// <summary>Also true while the sound waits for its delay.</summary>
    public bool IsPlaying => Mixer.Current.IsPlaying(voice);

    /// <summary>The present position in the clip, in seconds.</summary>
    public float Position => Mixer.Current.PositionOf(voice);

    /// <summary>The delay is real time, in seconds.</summary>
    public void Play(float delay = 0)
    {
        Stop();
        if (Clip == null || !IsActive) return;
        (distance, approach) = (-1, 0);
        voice = Mixer.Current.Play(Clip, Heard(), delay);
        state.Value.Add(this);
    }

    /// <summary>Starts when the other source reaches this second of its clip. The two clips then play in step.</summary>
    public void Join(AudioSource other, float second)
    {
        Play(delay: 1);
        Mixer.Current.Join(voice, other.voice, second);
    }

    public void Stop() => Mixer.Current.Stop(voice);

    protected override void Enabled()
    {
        if (PlaysWhenEnabled) Play();
    }

    protected override void Disabled() => Stop();

    /// <summary>How the listener, the main camera, hears this source.</summary>
    VoiceSettings Heard()
    {
        var heard = new VoiceSettings { Volume = Volume, Pitch = Pitch, Loop = Loop, Priority = Priority, Group = Group };
        if (SpatialBlend <= 0 || Camera.Main is not { } camera) return heard;
        var way = Object.Position - camera.Object.Position;
        var length = way.Length();
        var fading = Math.Clamp((MaxDistance - length) / MathF.Max(MaxDistance - MinDistance, 0.001f), 0, 1);
        heard.Volume *= 1 + (fading - 1) * SpatialBlend;
        heard.Pan = SideOf(way, camera) * MathF.Cos(Spread * MathF.PI / 360) * SpatialBlend;
        heard.Pitch *= SpeedOfSound / (SpeedOfSound + Math.Clamp(approach * DopplerLevel * SpatialBlend, -100, 100));
        return heard;
    }

    /// <summary>-1 at the left edge of the picture, 1 at the right edge.</summary>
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
            var now = Vector3.Distance(Object.Position, camera.Object.Position);
            approach = distance < 0 ? 0 : (now - distance) / seconds;
            distance = now;
        }
        Mixer.Current.Change(voice, Heard());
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
