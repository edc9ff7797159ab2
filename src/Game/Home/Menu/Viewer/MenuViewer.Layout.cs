namespace Game;

public sealed partial class MenuViewer
{
    public List<MenuView> views = [];
    public ScrollRectStepped scroll;
    public MenuTileLayout tileLayout;

    public static readonly Template<MenuViewer> Template = Recipe.Of<MenuViewer>((menu, root) =>
    {
        var list = root.Child("Views").Stretch();
        list.FillsWindow = true;
        // The agency's roof is visible behind the menu. This invisible image in front of the roof receives the player's clicks and swipes.
        list.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        list.Object.Add<RoofDoors>();
        menu.scroll = list.Object.Add<ScrollRectStepped>();
        menu.scroll.Content = list.Row(gap: 0);
        menu.views.AddRange(KnownScreen.Of<MenuView>(SceneKind.Menu).Select(known => AddPage(menu.scroll.Content, known)));
        menu.tileLayout = root.Part(MenuTileLayout.TemplateFor(menu.views));
    });

    static MenuView AddPage(Rect content, KnownScreen known)
    {
        var page = known.Template.Build();
        page.Parent = content.Object;
        return page.Get<MenuView>()!;
    }
}
