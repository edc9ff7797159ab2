/*
 * Checks the agent model shown in menus: which outfit, gear, weapon, pose and glow it has, and how
 * it turns when dragged. The constructor builds one preview and wakes it in the active scene of an
 * ItemsGame; the tests then change the equipment and call Setup or its relatives. Shown reads the
 * single model under the preview's parent anew each time, so a test can tell whether the model was
 * kept or replaced.
 */
namespace Game.Tests;

public sealed class AgentPreviewTests : IDisposable
{
    readonly ItemsGame game = new();
    readonly UIPlayerPreview preview;

    public AgentPreviewTests()
    {
        var place = new SceneObject("Preview") { Layer = Visual.CanvasLayer };
        preview = UIPlayerPreview.Build(place);
        Scenes.Active.Add(place).Wake();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Single throws if there is no model or more than one, so each use also checks that an old
    /// model has been removed.
    /// </summary>
    SceneObject Shown => preview.previewParent.Children.Single();

    [Fact]
    public void TheAgentsModelIsKeptUntilTheOutfitChanges()
    {
        var agent = game.Equipment.GetActiveAgent()!;
        preview.Setup(null, loadWeapon: true);
        var first = Shown;
        preview.Setup(agent, loadWeapon: false);
        // Null stands for the active agent, so naming that agent explicitly must not build a
        // second model.
        Assert.Same(first, Shown);

        var other = agent.GetData()!.skins.First(skin => skin.id != agent.selectedSkin);
        game.Inventory.UnlockSkin(other.id, raise: true);
        game.Inventory.SelectSkin(agent.agentId, other.id, raise: true);
        preview.RefreshSelectedSkin();
        // The new outfit needs a new model, and its object is named after the look. It must carry
        // a weapon again, and its parts, hidden ones too, must be on the canvas layer.
        Assert.Equal(other.look, Shown.Name);
        Assert.NotNull(Shown.GetInChildren<Weapon>());
        Assert.All(Shown.AllInChildren<Visual>(inactiveToo: true), part => Assert.Equal(Visual.CanvasLayer, part.Object.Layer));
        game.Run(0.5f);
        Assert.Empty(game.Complaints);
    }

    [Fact]
    public void AnAgentThatTriesOnAnOutfitKeepsTheGearThatFitsOverIt()
    {
        foreach (var id in (ReadOnlySpan<GearId>)[GearId.CAP, GearId.DRONE])
        {
            var gear = LootGenerator.CreateItemGear(Rarity.COMMON, id);
            game.Inventory.AddItemGear(gear, raise: true, save: true, sendGears: true);
            game.Equipment.EquipGear(gear, raise: true);
        }
        preview.wearsGear = true;
        var agent = game.Equipment.GetActiveAgent()!;
        foreach (var skin in agent.GetData()!.skins)
        {
            preview.Setup(new() { agentId = agent.agentId, selectedSkin = skin.id }, loadWeapon: true);
            // The cap appears only with the outfit the agent really has on, while the drone stays
            // with each outfit tried.
            Assert.Equal(skin == agent.GetSkinData(), Shown.FindDeep(nameof(GearId.CAP)) != null);
            Assert.NotNull(Shown.FindDeep(nameof(GearId.DRONE)));
        }
        // Another agent than the active one does not borrow the equipped gear.
        preview.Setup(new() { agentId = AgentId.NINJA }, loadWeapon: true);
        Assert.Null(Shown.FindDeep(nameof(GearId.DRONE)));
    }

    [Fact]
    public void TheGlowShowsHowFarAnAgentIsTrained()
    {
        var agent = game.Equipment.GetActiveAgent()!;
        preview.Setup(null, loadWeapon: false);
        Assert.Empty(preview.glowParent!.Children);
        // An untrained agent has no glow; at level 30 there is exactly one, and switching glows
        // off removes it.
        agent.SetLevel(30);
        preview.SetupGlow(null);
        Assert.Single(preview.glowParent.Children);
        preview.enableGlow = false;
        preview.SetupGlow(null);
        Assert.Empty(preview.glowParent.Children);
    }

    [Fact]
    public void ThePreviewReturnsToTheEquippedWeapon()
    {
        var second = game.Give(WeaponId.UZI);
        preview.Setup(null, loadWeapon: true);
        var first = preview.GetPreviewedWeapon()!;
        preview.LoadNewWeapon(second);
        // A newly loaded weapon is presented with its own animation.
        Assert.True(preview.GetAnimator()!.IsInState("Reload Showcase"));
        preview.Setup(null, loadWeapon: true);
        // The second weapon was only previewed, so Setup goes back to the equipped one. Once it is
        // equipped below, the same calls must keep it.
        Assert.Same(first, preview.GetPreviewedWeapon());
        game.Equipment.EquipWeapon(second, slot: 1, raise: true);
        preview.LoadNewWeapon(second);
        preview.Setup(null, loadWeapon: true);
        Assert.Same(second, preview.GetPreviewedWeapon());
        game.Run(1);
        // After a second only one weapon may be left on the model, so the exchanged ones do not
        // pile up.
        Assert.Single(Shown.AllInChildren<Weapon>());
    }

    [Fact]
    public void AnOutfitIsShownInItsOwnPoseWithoutAWeapon()
    {
        preview.Setup(null, loadWeapon: true);
        // The outfit with pose number 2 is the one whose animation state is "Shy".
        var skin = game.Equipment.GetActiveAgent()!.GetData()!.skins.First(skin => skin.poseNumber == 2);
        preview.SetupPosing(ContentLibrary.Game.Get<AnimatorController>("Posing")!, skin);
        game.Run(0.1f);
        Assert.True(preview.GetAnimator()!.IsInState("Shy"));
        Assert.Null(Shown.GetInChildren<Weapon>());
        // Loading the weapon ends the pose and brings back the usual idle state.
        preview.LoadWeapon();
        Assert.True(preview.GetAnimator()!.IsInState("Idle"));
        Assert.NotNull(Shown.GetInChildren<Weapon>());
    }

    /// <summary>
    /// A drag turns the model one degree per unit in the opposite direction. With -1 there is no
    /// limit, so 100 gives -100; with a limit of 30 the same drag stops at -30, and -10 gives 10.
    /// </summary>
    [Theory]
    [InlineData(-1, 100, -100)]
    [InlineData(30, 100, -30)]
    [InlineData(30, -10, 10)]
    public void ADraggedModelStopsAtItsLimitAndTurnsBackWhenReleased(float limit, float drag, float expected)
    {
        var target = preview.previewParent;
        var turning = new SceneObject("Turning").Add<UIRotatingElement>();
        turning.target = target;
        turning.allowHorizontal = true;
        turning.limitHorizontal = limit;
        Scenes.Active.Add(turning.Object).Wake();
        game.Run(0.1f);
        var gesture = new PointerGesture { Delta = new(drag, 0) };
        turning.DragBegan(gesture);
        turning.Dragged(gesture);
        // Compares by the shortest difference between angles, because -100 and 260 degrees are the
        // same direction.
        Assert.Equal(0, Rotations.DeltaAngle(target.LocalEulerAngles.Y, expected), 0.01f);
        turning.DragEnded(gesture);
        game.Run(1.2f);
        Assert.Equal(0, Rotations.DeltaAngle(target.LocalEulerAngles.Y, 0), 0.01f);
    }

    [Fact]
    public void ATurningModelStopsWhileThePlayerHoldsIt()
    {
        var turning = new SceneObject("Turning").Add<UIRotatingElement>();
        (turning.autoRotateHorizontal, turning.autoRotateHorizontalSpeed) = (true, 90);
        Scenes.Active.Add(turning.Object).Wake();
        float Turned(float seconds)
        {
            var before = turning.Object.LocalEulerAngles.Y;
            game.Run(seconds);
            return Rotations.DeltaAngle(before, turning.Object.LocalEulerAngles.Y);
        }
        // At 90 degrees per second half a second gives 45; the range leaves room for the length of
        // a frame.
        Assert.InRange(Turned(0.5f), 40, 50);
        turning.DragBegan(new());
        Assert.Equal(0, Turned(0.5f), 0.01f);
        turning.DragEnded(new());
        // Leaves time for the model to turn back after the release before its own rotation is
        // measured again.
        game.Run(1.2f);
        Assert.InRange(Turned(0.5f), 40, 50);
    }
}
