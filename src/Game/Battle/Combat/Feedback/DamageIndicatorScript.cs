namespace Game;

/// <summary>When the agent is hurt, the edges of the picture flash and the music is muffled for a moment.</summary>
public sealed class DamageIndicatorScript : Component
{
    /// <summary>A sound warns the player when the agent has less than this share of its health left.</summary>
    const float Danger = 0.3f;

    Graphic image = null!;
    Tween flashSequence;

    protected override void Created()
    {
        image = Get<Graphic>()!;
        image.Color = image.Color.WithAlpha(0);
        if (SceneReferences.Player is { } player) player.OnHealthChanged += Player_OnHealthChanged;
    }

    protected override void Destroyed()
    {
        if (SceneReferences.Player is { } player) player.OnHealthChanged -= Player_OnHealthChanged;
    }

    void Player_OnHealthChanged(float change)
    {
        if (change >= 0) return;
        if (flashSequence.IsAlive) flashSequence.Restart();
        else flashSequence = Tween.Sequence(image).Append(image.FadeTo(1, 0.1f)).Append(image.FadeTo(0, 0.8f)).KeepAlive();
        SceneReferences.Sounds.playerHurt?.Play(1);
        if (SceneReferences.Player?.GetHealthPercentage() is > 0 and < Danger) SceneReferences.Sounds.playerInDanger?.Play(1);
        SceneReferences.Audio?.MuffleDipOnDamage(dip: 150, dipSeconds: 0.1f, restoreSeconds: 0.25f);
    }
}
