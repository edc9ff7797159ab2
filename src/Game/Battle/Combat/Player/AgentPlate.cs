/*
 * Keeps the plate in step with the player's health. `Created` fills in face and name once and
 * subscribes to health changes, and `Destroyed` unsubscribes. Each change redraws number and bar,
 * and a loss also animates the bar's older value and the face.
 */
namespace Game;

/// <summary>The agent's name, face and health, in the upper left corner of the battle.</summary>
public sealed partial class AgentPlate : Component
{
    const float FollowDelay = 0.5f, FollowTime = 0.35f;
    const float Swollen = 1.12f, SwellTime = 0.18f;
    const float DangerShare = 0.3f;

    Player player = null!;

    protected override void Created()
    {
        player = SceneReferences.Player!;
        player.OnHealthChanged += Player_OnHealthChanged;
        var agent = player.GetActiveAgent();
        face.Icon = Icon.OfFace(agent.GetSkinData()!.look);
        nameLabel.Text = agent.GetData()!.title;
        ShowHealth();
        // Without this, the bar could show lost health at the start.
        bar.Was = bar.FillAmount;
    }

    protected override void Destroyed() => player.OnHealthChanged -= Player_OnHealthChanged;

    /// <summary>Shows the new health. In the bar, lost health stays white for a moment.</summary>
    void Player_OnHealthChanged(float change)
    {
        ShowHealth();
        // Ends the running animation, which would otherwise keep changing `Was`. After quick hits
        // from 100% to 80% and 60%, `Was` waits at 100% and then falls straight to 60%.
        Tween.Kill(this);
        if (change < 0)
        {
            Tween.Value(this, bar.Was, bar.FillAmount, FollowTime, value => bar.Was = value).After(FollowDelay);
            face.Object.LocalScale = new(Swollen);
            Tween.Kill(face.Object);
            face.Object.ScaleTo(1, SwellTime);
        }
        else bar.Was = bar.FillAmount;
    }

    void ShowHealth()
    {
        bar.FillAmount = player.health / player.maxHealth;
        healthLabel.Text = $"{Write(player.health)}/{Write(player.maxHealth)}";
        healthLabel.Color = bar.FillAmount < DangerShare ? Theme.Worse : Color.White;

        // Rounds up, so 0.4 health shows as 1 and not as 0.
        static string Write(float health) => GameUtils.FormatGroupedNumber((int)MathF.Ceiling(health));
    }
}
