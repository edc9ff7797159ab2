using System.Globalization;
using Desktop;
using Game;

var saves = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
    "Quellmark");
return args switch
{
    // The options --level and --stage don't use the player's normal saves.
    ["--level", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out var number) =>
        Shell.Run("Quellmark", Quellmark.Settings(Path.Combine(saves, "single level")), () => GameScene.Play(number)),
    ["--stage", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out var stage) =>
        Shell.Run("Quellmark", Quellmark.Settings(Path.Combine(saves, "single stage")), () => GameScene.PlayStage(stage)),
    ["--cloud", var folder] => Shell.Run("Quellmark", Quellmark.Settings(saves), () =>
    {
        if (CloudFolder.Choose(folder) is { } hindrance) Notice.Show("Quellmark", LocalizedUIText.GetString(hindrance, folder));
        Scenes.Load(GameUtils.FirstSceneName);
    }),
    ["--photograph", var weapon] => WeaponScreenshotter.Run(weapon),
    ["--range"] => Shell.Run("Quellmark", TestGround.Settings(), () => Scenes.Load(GameUtils.GameSceneName)),
    ["--gallery"] => Shell.Run("Quellmark", Gallery.Settings(), () => Scenes.Load(Gallery.FirstPage)),
    _ => Shell.Run("Quellmark", Quellmark.Settings(saves), () => Scenes.Load(GameUtils.FirstSceneName)),
};
