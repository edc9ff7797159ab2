/*
 * Builds the menu in steps: the components and the debug panel at once, the roof and the interface
 * through Scene.Later. The roof must come before the interface, because BuildRoof adds the camera
 * object that BuildInterface searches for.
 */
namespace Game;

public static class MenuScene
{
    public static void Build(Scene scene)
    {
        // Each type gets an object of its own, added in the order of this list.
        foreach (var first in (ReadOnlySpan<Type>)[typeof(Runner), typeof(Database), typeof(ItemsOfScene), typeof(EquipmentSounds),
            typeof(AccountOfScene), typeof(XpChangedReactor), typeof(PassOfScene), typeof(PassXpChangedReactor), typeof(ChestController),
            typeof(OperationController), typeof(ExpeditionController), typeof(Audio)])
            scene.Add(new SceneObject(first.Name)).Add(first);
        DebugPanel.AddTo<DebugMenuUI>(scene);
        scene.Later(() => BuildRoof(scene));
        scene.Later(() => BuildInterface(scene));
    }

    static void BuildRoof(Scene scene)
    {
        // This also changes the light of the scene that is still shown, but the loading screen soon covers it.
        Atmosphere.Current = OfficeRoof.Dusk;
        var roof = scene.Add(OfficeRoof.Build());
        // The agent hangs under the roof's stage, so the roof must exist first.
        scene.Later(() => PodiumAgent.Build(new("Agent")
        {
            Parent = roof.Get<RoofStage>()!.usual, LocalPosition = OfficeRoof.AgentPlace, LocalEulerAngles = new(0, OfficeRoof.AgentFacing, 0),
        }));
        var eye = PortraitView.Build(OfficeRoof.AgentPlace, feet: 0.58f, height: 0.36f);
        eye.Tag = Camera.MainTag;
        scene.Add(eye);
    }

    static void BuildInterface(Scene scene)
    {
        UIDirector.Build<UIDirectorMenu>(scene, SceneKind.Menu).Object.Add<TutorialGuide>();
        // First throws if no root has the camera's tag, so BuildRoof must have run.
        Music.PlayHome(scene.Roots.First(root => root.Tag == Camera.MainTag));
    }
}
