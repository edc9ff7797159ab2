using Desktop;

Game.Music.MakeAllInBackground();
var saves = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quellmark");
return Shell.Run("Quellmark", new() { DataFolder = saves, Scenes = new Dictionary<string, Action<Scene>> { ["Battle"] = StagedBattle.Build } }, "Battle");
