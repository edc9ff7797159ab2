namespace Engine;

public static class MixerTweens
{
    static readonly TweenProperty<MixerNumber, float> Number = new(number => number.Value, (number, value) => number.Value = value);

    /// <summary>Gradually changes a setting of the mixer, such as the volume of a group.</summary>
    public static Tween Turn(this Mixer mixer, string number, float to, float seconds) => Number.To(mixer.NumberOf(number), to, seconds);
}
