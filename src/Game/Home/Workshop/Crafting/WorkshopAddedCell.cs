namespace Game;

/// <summary>A thing that the player has put on the belt of the crafting machine. A tap takes it back.</summary>
public sealed class WorkshopAddedCell : Component
{
    public const float Size = 206;

    const float AppearSeconds = 0.35f, MakeRoomSeconds = 0.225f, Pulse = 1.15f, PulseSeconds = 0.1f, CalmSeconds = 0.15f;

    public LootElementUICell cell = null!;

    public bool updated;

    LayoutElement layoutElement = null!;
    Rect visual = null!;

    public event Action<WorkshopAddedCell>? OnClick;

    public static readonly Template<WorkshopAddedCell> Template = Recipe.Of<WorkshopAddedCell>((added, root) =>
    {
        added.layoutElement = root.Pin(Align.Center).Sized(Size, Size).Object.Get<LayoutElement>()!;
        added.visual = root.Child("Visual").Sized(Size, Size);
        added.cell = added.visual.Part(LootElementUICell.Template);
        added.cell.Rect.Stretch();
        added.cell.OnClick += added.OnButtonClick;
    });

    public LootElement GetLootElement() => cell.GetLootElement();

    public void Setup(LootElement element)
    {
        cell.Setup(element, interactable: true);
        cell.HideNew();
        cell.SetAmountShown(element.amount > 1);
    }

    void OnButtonClick(LootElementUICell tapped) => OnClick?.Invoke(this);

    public void AnimAppear()
    {
        visual.Object.GrowIn(AppearSeconds);
        layoutElement.PreferredWidth = 0;
        layoutElement.PreferredWidthTo(Size, MakeRoomSeconds).RealTime();
    }

    public void AnimUpdate()
    {
        Tween.Kill(visual.Object);
        Tween.Sequence(owner: visual.Object).Append(visual.ScaleTo(Pulse, PulseSeconds)).Append(visual.ScaleTo(1, CalmSeconds)).RealTime();
    }
}
