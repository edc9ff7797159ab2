// Takes pictures of the gallery's pages: Screens FOLDER [PAGE...]
var pages = args.Length > 1 ? args[1..] : [.. Gallery.Pages];
using var game = new GameProcess(Gallery.Settings);
using var pictures = new PictureTaker(1280, 720) { IsFine = true };
foreach (var page in pages)
{
    Scenes.Load(page);
    game.Run(0.7f);
    pictures.Save(Path.Combine(args[0], page + ".png"));
}
if (pages.Contains("Widgets"))
{
    pictures.Resize(720, 1280);
    game.Run(0.5f);
    pictures.Save(Path.Combine(args[0], "Widgets upright.png"));
}
