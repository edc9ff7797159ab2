namespace Game;

/// <summary>A cell that shows one reward. A <see cref="LayoutGameOver"/> is a row of such cells.</summary>
public sealed partial class CellGameOver : Component
{
    const float RoomSeconds = 0.225f, SpringDelay = 0.125f, SpringSeconds = 0.4f, SpringPeriod = 2.3f, LeaveSeconds = 0.35f;
    const float JoinedScale = 1.1f, JoinSeconds = 0.35f;

    public LootElementUICell visual = null!;
    public LayoutElement layoutElement = null!;

    bool isSet;

    public static readonly Template<CellGameOver> Template = Recipe.Of<CellGameOver>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        cell.layoutElement = root.Get<LayoutElement>()!;
        cell.visual = root.Part(LootElementUICell.Template);
        cell.visual.OnClick += cell.TellName;
    });

    static Sounds Sounds => SceneReferences.Sounds;

    public LootElement GetData() => visual.GetLootElement();

    public bool IsCurrency() => isSet && LootElement.IsStackable(GetData());

    public void Setup(LootElement element)
    {
        isSet = true;
        visual.Fill(element);
        Object.Active = visual.innerCell != null;
        if (visual.innerCell == null) Log.Error($"Cell Game Over doesn't support <{element.type}>");
    }

    /// <summary>Returns true if both cells show the same kind of reward, even in different amounts. For weapons, always returns false.</summary>
    public bool IsSame(CellGameOver other) => IsCurrency() && other.isSet && other.GetData().Equals(GetData(), compareAmounts: false);

    /// <summary>Adds the other cell's amount to this cell if both show the same kind of reward. The caller must remove the other cell.</summary>
    public bool TryJoin(CellGameOver other)
    {
        if (!IsSame(other)) return false;
        var data = GetData();
        Setup(data with { amount = data.amount + other.GetData().amount });
        visual.Object.SettleFrom(JoinedScale, JoinSeconds);
        return true;
    }

    void TellName(LootElementUICell tapped)
    {
        UIButtonScaleAnim.Sound();
        Popover.Instance?.ShowBeside(tapped.Rect, bubble => bubble.Label(TextLook.Number, GetData().GetTitle()));
    }

    public void PlayShowAnimation(float delay)
    {
        Tween.Kill(layoutElement);
        visual.Object.GrowIn(SpringSeconds, delay + SpringDelay).With(Ease.OutElastic.Swing(1, SpringPeriod));
        layoutElement.PreferredWidth = 0;
        layoutElement.PreferredWidthTo(LootCell.Width, RoomSeconds).After(delay).RealTime().AtStart(() => Sounds.cellShow?.Play());
    }

    /// <summary>Closes the gap in the row when the reward flies away.</summary>
    public void Hide()
    {
        Tween.Kill(layoutElement);
        layoutElement.PreferredWidthTo(0, LeaveSeconds).RealTime().AtStart(() => Sounds.cellFly?.Play()).Then(() => Sounds.cellLand?.Play());
    }
}
