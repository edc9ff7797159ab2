namespace Engine;

public static class MixerTweens
{
    static readonly TweenProperty<MixerNumber, float> Number = new(number => number.Value, (number, value) => number.Value = value);

    /// <summary>Turns a cutoff or a level to a value over some seconds, from where it is when that begins.</summary>
    public static Tween Turn(this Mixer mixer, string number, float to, float seconds) => Number.To(mixer.NumberOf(number), to, seconds);
}
