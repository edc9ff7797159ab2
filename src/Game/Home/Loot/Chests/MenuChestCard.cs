namespace Game;

/// <summary>The small card of a reward. It lies face down until the reward leaves the chest.</summary>
public sealed class MenuChestCard : Component
{
    const float HideSeconds = 0.25f, FlashSeconds = 0.4f;

    public SceneObject back = null!;
    public LootElementUICell face = null!;

    public Image glow = null!;
    public Image light = null!;

    public static readonly Template<MenuChestCard> Template = Recipe.Of<MenuChestCard>((card, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        card.glow = root.Child().Sized(LootCell.Width * 2.2f, LootCell.Height * 2.2f).Object.Add<Image>();
        card.glow.Shape = QuadShape.Glow;
        card.glow.Color = Color.White.WithAlpha(0);
        card.glow.TakesPointer = false;
        var back = root.Well(Theme.CellCorner).Stretch();
        card.back = back.Object;
        back.Label(new(Typeface.Loud, 150, Theme.Quiet.WithAlpha(0.5f)), "?");
        card.face = root.Part(LootElementUICell.Template);
        card.light = root.Cover().Ground(Color.White.WithAlpha(0), Theme.CellCorner);
    });

    public LootElement chestReward { get; private set; }

    public void Cover(LootElement reward)
    {
        chestReward = reward;
        back.Active = true;
        face.Object.Active = false;
    }

    public void Setup(LootElement reward)
    {
        chestReward = reward;
        back.Active = false;
        face.Fill(reward);
        face.HideNew();
    }

    /// <summary>Shows that the reward was improved.</summary>
    /// <param name="added">how much the amount grows; 0 for a weapon, which becomes rarer instead</param>
    public void Boost(int added)
    {
        var before = chestReward.amount;
        Setup(chestReward with { amount = before + added });
        Flash(Color.White);
        if (added == 0 || face.innerCell is not UICurrencyElement goods) return;
        var number = goods.amount.Object.Add<RollingNumber>();
        goods.amount.Color = Theme.Power;
        number.Set(before, animated: false);
        number.Set(chestReward.amount, animated: true);
    }

    public void Hide(float delay)
    {
        Tween.Kill(Object);
        Object.ScaleTo(0, HideSeconds).With(Ease.OutQuint).After(delay).AtStart(static () => SceneReferences.MenuSounds.chestCardHide?.Play())
            .RealTime();
    }

    public void Flash(Color color)
    {
        Tween.Kill([glow, light]);
        (glow.Color, light.Color) = (color, color.WithAlpha(0.7f * color.A));
        glow.FadeTo(0, FlashSeconds).RealTime();
        light.FadeTo(0, FlashSeconds).RealTime();
    }
}
