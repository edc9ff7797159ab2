/*
 * Plays the effects for a new level, a new upgrade bracket or a learnt enhancement on the
 * previewed agent. Each tween here first kills the earlier one on its owner, so quick repeats
 * restart the effect and don't pile up. A new bracket also blocks input and lets the roof friends
 * celebrate for two seconds.
 */
namespace Game;

public sealed partial class MenuAgentPanel
{
    const float GlowGone = 0.1f, GlowAway = 0.85f, GlowBack = 0.2f, MomentSeconds = 2, LevelSwell = 0.2f, LevelSeconds = 0.35f;

    /// <summary>Celebrates the agent's new level. If it is the first level of an upgrade bracket, call <see cref="OnAgentRankUp"/> instead.</summary>
    public void PlayUpgradeAnimation()
    {
        HideGlowBriefly();
        Celebrate(AgentRarityElements.GetUpgradeParticlesForRarity((Rarity)AgentUtils.GetUpgradeBracket(shownAgent.GetDisplayLevel())),
            "LevelUpSimple");
        SwellLevel();
    }

    public void OnAgentRankUp(int newBracket)
    {
        AgentRarityElements.GetRankUpEffectForRarity((Rarity)newBracket).Create(Preview.Object);
        Preview.SetupGlow(shownAgent);
        SwellLevel();
        Sounds.enhanceLevelUp?.Play(1);
        SetMoment(true);
        // Drops the end of an earlier moment. A second rank-up after 1.5 s thus keeps the input
        // blocked until 3.5 s, not 2 s.
        Tween.Kill(inputBlocker);
        Tween.Delay(inputBlocker, MomentSeconds, () => SetMoment(false)).RealTime();
    }

    void SetMoment(bool isOn)
    {
        inputBlocker.Object.Active = isOn;
        SceneReferences.RoofFriends?.Celebrate(isOn);
    }

    public void PlayEnhancementActivateAnimation(bool isUltimate)
    {
        HideGlowBriefly();
        Celebrate(AgentRarityElements.GetLearntEffect(isUltimate), isUltimate ? "LevelUp" : "LevelUpSimple");
        if (isUltimate) Sounds.enhanceUltimateActivate?.Play(1);
    }

    void Celebrate(Template effect, string move)
    {
        effect.Create(Preview.Object);
        Preview.GetAnimator()!.SetTrigger(move);
    }

    void HideGlowBriefly()
    {
        // A preview without a glow has nothing to hide.
        if (Preview.glowParent is not { } glow) return;
        Tween.Kill(glow);
        // The glow is back at full size after 0.1 + 0.85 + 0.2 = 1.15 s.
        Tween.Sequence(owner: glow).Append(glow.ScaleTo(0, GlowGone).With(Ease.OutQuad)).Wait(GlowAway)
            .Append(glow.ScaleTo(1, GlowBack).With(Ease.OutQuad)).RealTime();
    }

    void SwellLevel()
    {
        var pill = levelInfoBackground.Object;
        Tween.Kill(pill);
        // A killed punch can leave the pill at an odd size, so it starts again from 1.
        pill.LocalScale = new(1);
        pill.PunchScale(new(LevelSwell), LevelSeconds, swingsPerSecond: 6).RealTime();
    }
}
