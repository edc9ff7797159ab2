/*
 * Chooses from the command line what to start, and returns the result of that run as the exit
 * code. The options differ in the settings they pass, which decide where progress is saved, and in
 * the scene they open first.
 */
using System.Globalization;
using Desktop;
using Game;

// DoNotVerify gives the path even if the folder doesn't exist yet.
var saves = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
    Quellmark.Title);
// A pattern must match all arguments. Anything else, such as "--level abc" or an extra word,
// reaches the last case and starts the normal game.
return args switch
{
    // The options --level and --stage don't use the player's normal saves.
    ["--level", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out var number) =>
        Shell.Run(Quellmark.Settings(Path.Combine(saves, "single level")), () => GameScene.Play(number)),
    ["--stage", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out var stage) =>
        Shell.Run(Quellmark.Settings(Path.Combine(saves, "single stage")), () => GameScene.PlayStage(stage)),
    ["--cloud", var folder] => Shell.Run(Quellmark.Settings(saves), () =>
    {
        // Choose returns null if it succeeds. Otherwise a notice gives the reason, and the game
        // starts all the same.
        if (CloudFolder.Choose(folder) is { } hindrance) Notice.Show(LocalizedUIText.GetString(hindrance, folder));
        Scenes.Load(GameUtils.FirstSceneName);
    }),
    ["--photograph", var weapon] => WeaponScreenshotter.Run(weapon),
    ["--range"] => Shell.Run(TestGround.Settings(), () => Scenes.Load(GameUtils.GameSceneName)),
    ["--gallery"] => Shell.Run(Gallery.Settings(), () => Scenes.Load(Gallery.FirstPage)),
    _ => Shell.Run(Quellmark.Settings(saves), () => Scenes.Load(GameUtils.FirstSceneName)),
};
