namespace Engine;

public static class MixerTweens
{
    static readonly TweenProperty<MixerNumber, float> Number = new(number => number.Value, (number, value) => number.Value = value);

    /// <summary>Changes a cutoff or a level of the mixer gradually, starting from the value that it has when the tween begins.</summary>
    public static Tween Turn(this Mixer mixer, string number, float to, float seconds) => Number.To(mixer.NumberOf(number), to, seconds);
}
