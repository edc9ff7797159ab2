/*
 * Fills progress while a living agent is in range, drains it otherwise, and opens the box at 1.
 * Frame drives the beam, ring and dial; UpdateProgress calls Open, which lifts the lid, drops the
 * loot and dismisses the dial. Subclasses change the conditions, loot and sounds through the
 * virtual methods. The ring must be assigned before Created runs, because Created sets its radius.
 */
namespace Game;

public enum LootboxKind
{
    REGULAR = 0,
    GEM = 1,
    OPERATION = 2,
    AGENT_CARDS = 3,
    WEAPON_SCRAP = 4,
}

/// <summary>A box that opens when the agent has stayed beside it for <see cref="openTime"/> seconds.</summary>
public class Lootbox : Component
{
    const float OPEN_RANGE = 2.5f;

    const float BeamPace = 8, HighestTick = 1.5f;

    public LootboxKind kind;
    public float openTime = 2;

    public LootboxBeam beams = null!;
    public LootboxRing ring = null!;
    public LootboxLid lid = null!;

    /// <summary>How much of the opening is done, from 0 to 1. At 1 the box opens.</summary>
    public float progress;

    LootboxDial dial = null!;
    bool opened, wasOpenable;

    public bool IsOpen() => opened;

    protected virtual bool IsOpenable() => !opened;

    protected virtual bool IsLocked() => false;

    static Player? Player => SceneReferences.Player;

    static bool IsStageOver => SceneReferences.LevelController?.currentStage is { state: StageState.COMPLETED };

    protected override void Created()
    {
        dial = LootboxDial.Create(this);
        ring.radius = OPEN_RANGE;
    }

    protected override void Destroyed()
    {
        // The dial is created on the world canvas, not under the box, so it has to be destroyed
        // separately.
        if (dial.Exists()) dial.Object.Destroy();
    }

    protected override void Frame()
    {
        // wasOpenable still holds the last frame's answer here, so the effect plays once per
        // change, including the first frame of a box that starts openable.
        if (IsOpenable() && !wasOpenable) ShowOpenableFX();
        wasOpenable = IsOpenable();
        beams.size += ((wasOpenable ? 1 : 0) - beams.size) * Math.Min(Time.Delta * BeamPace, 1);
        // Heights are zeroed, so only the distance along the floor counts. Without a living agent,
        // or once the stage is completed, it is null; the comparison with OPEN_RANGE is then false
        // and progress drains.
        var distance = Player is { alive: true } player && !IsStageOver
            ? Vector3.Distance(player.Object.Position with { Y = 0 }, Object.Position with { Y = 0 }) : (float?)null;
        ring.Follow(wasOpenable ? distance : null);
        if (opened) return;
        UpdateProgress(isNear: distance < OPEN_RANGE);
        // UpdateProgress may just have opened the box. Showing the dial now would write its scale
        // while Vanish is shrinking it.
        if (opened) return;
        dial.Show(progress, IsLocked());
        if (progress > 0) PlayFillSFX();
    }

    void UpdateProgress(bool isNear)
    {
        var step = Time.Delta / openTime;
        if (isNear)
        {
            // A box that cannot be opened stops at 0.1, where the dial has fully risen. With an
            // openTime of 2, that takes 0.2 seconds.
            progress = Math.Min(progress + step, IsOpenable() ? 1 : LootboxDial.RisenAt);
            if (progress >= 1) Open();
        }
        else progress = Math.Max(progress - step, 0);
    }

    public void Open()
    {
        if (!IsOpenable()) return;
        OpenLid();
        DropLoot();
        SceneReferences.Sounds.lootboxOpen?.Play();
        dial.Vanish();
    }

    /// <summary>Opens the box, but drops no loot.</summary>
    public void OpenLid()
    {
        opened = true;
        lid.Open();
    }

    protected virtual void ShowOpenableFX() { }

    protected virtual void DropLoot()
    {
        if (SceneReferences.DropController is not { } drops) return;
        switch (kind)
        {
            case LootboxKind.GEM: drops.CreateLootboxGemsDrop(this); break;
            case LootboxKind.AGENT_CARDS: drops.CreateLootboxAgentCardsDrop(this); break;
            case LootboxKind.WEAPON_SCRAP: drops.CreateLootboxWeaponScrapDrop(this); break;
            default: drops.CreateLootboxDrop(this); break;
        }
    }

    /// <summary>
    /// Plays the ticking sound while <see cref="progress"/> is between 0 and 1.
    /// The box calls this method in every frame, but <see cref="SoundEffect.minDelay"/> keeps the ticks apart.
    /// </summary>
    protected virtual void PlayFillSFX() => Tick(SceneReferences.Sounds.lootboxUITick, HighestTick);

    protected void Tick(SoundEffect? sound, float highest)
    {
        // The pitch climbs with progress: halfway, with a highest of 1.5, it is 1.75.
        if (sound?.Play() is { } tick) tick.Pitch = 1 + progress * highest;
    }
}
