namespace Robot;

/// <summary>Plays a level as an experienced player does: stands still to shoot, and steps aside when something comes near.</summary>
/// <param name="knowsAll">whether the robot knows where all enemies are</param>
/// <param name="reaction">seconds until the robot steps aside; people need 0.2</param>
sealed class Fighter(Session game, bool knowsAll = false, float reaction = 0)
{
    const float LongestRun = 600;
    const float ClearlyBetter = 1.25f;

    readonly Stick stick = new(game);
    readonly Caution caution = new(reaction);
    readonly Route route = new();
    readonly Search search = new();
    float lastHealth, lastHurtAt, openedAt;
    Vector3? loot;

    public void Fight(float? seconds, Func<bool>? isEnough = null)
    {
        if (SceneReferences.Player == null) throw new StepFailure($"The scene {Scenes.Active.Name} has no agent.");
        for (var end = game.Now + (seconds ?? LongestRun); !IsOver && isEnough?.Invoke() != true; game.Frame())
        {
            if (game.Now >= end)
            {
                if (seconds != null) break;
                throw new StepFailure($"After {LongestRun} s the run still goes on.\n{new Battlefield().Describe()}");
            }
            if (Choose(new()) is var push && push != Vector2.Zero) stick.Push(push);
            else stick.Release();
        }
        stick.Release();
    }

    public static bool IsOver => !Scenes.IsLoaded(GameUtils.GameSceneName)
        || SceneReferences.LevelController is { runData: { finished: true } run } && (run.win || !HasSpareLife);

    static bool HasSpareLife => SceneReferences.Player?.improvements.GetExtraLives() > GameController.GetData().extraLivesUsed;

    const float HazeDistance = 0.4f;

    const float LongestVain = 4, StepAside = 0.7f;
    const float LongestLootSearch = 40;
    const float BoxReach = 1.8f;

    Vector2 Choose(Battlefield field)
    {
        if (field.Stage is not { state: StageState.STARTED }) return default;
        TakeBetterWeapon(field.Me);
        if (!knowsAll)
        {
            search.Look(field);
            UseUltimate(field);
        }
        var wanted = Want(field);
        var safe = caution.Correct(field, wanted);
        if (safe != wanted) route.Forget();
        return safe;
    }

    /// <summary>While a weapon reloads, the agent uses the next one. As soon as a clearly better weapon is loaded, the robot takes it again.</summary>
    static void TakeBetterWeapon(Player me)
    {
        if (me.GetSelectedWeaponInfo() is not { IsEmpty: false } held) return;
        var better = me.weapons.FindIndex(other => other is { IsEmpty: false, IsReloading: false }
            && other.weapon!.GetCombatPower() > ClearlyBetter * held.weapon!.GetCombatPower() && !me.IsWeaponSlotDisabled(me.weapons.IndexOf(other)));
        if (better >= 0) Press(Key.D1 + (byte)better);
    }

    static void UseUltimate(Battlefield field)
    {
        var attackers = field.Enemies.Count(enemy => enemy.attackTarget == field.Me);
        if (field.Me.ultimate?.IsCharged() == true && (attackers > 1 || attackers > 0 && field.Stage!.HasLivingMiniboss)) Press(Key.Space);
    }

    static void Press(Key key)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        Input.Post(new KeyEvent(key, IsDown: false));
    }

    /// <summary>Whether the enemies have lost no health for some seconds, for example because a corner is in the way of the shots.</summary>
    bool ShootsInVain(Battlefield field)
    {
        var health = field.Enemies.Sum(static enemy => enemy.health);
        if (health != lastHealth) (lastHealth, lastHurtAt) = (health, Time.Now);
        // After a short walk the agent tries to shoot again.
        if (Time.Now > lastHurtAt + LongestVain + StepAside) lastHurtAt = Time.Now;
        return Time.Now > lastHurtAt + LongestVain;
    }

    /// <summary>Returns where the agent wants to walk, or zero to stand still. <see cref="Caution"/> may then choose a safer direction.</summary>
    Vector2 Want(Battlefield field)
    {
        var place = field.Me.Object.Position;
        if (field.ClosedBox is { } box && (!field.IsExitOpen || Time.Now < openedAt + LongestLootSearch))
            return Vector3.Distance(box, place) < BoxReach ? default : route.Towards(box, place);
        if (field.IsExitOpen)
        {
            if (!knowsAll && Time.Now < openedAt + LongestLootSearch) LookForLoot(field, place);
            else loot = null;
            return route.Towards(loot ?? field.Exit!.GetPlayerPosition().Position, place);
        }
        (loot, openedAt) = (null, Time.Now);
        // If the weapon reaches far enough, the agent leaves the harmful haze around a miniboss, and shoots from outside.
        if (field.Haze is { } haze && field.Me.attackModule?.weaponData?.range > haze.Reach + 1
            && Vector2.Distance(haze.Middle, Battlefield.Flat(place)) < haze.Reach + HazeDistance && WayOut(haze, place) is { } clear)
            return route.Towards(clear, place);
        if (field.Enemies.Count > 0 && field.Me.attackModule is { } weapon && !weapon.HasReloaded()) return Caution.Away(field);
        if (field.Me.CanShootAtCurrentTarget() && !ShootsInVain(field)) return default;
        if (!knowsAll) return route.Towards(search.FindGoal(place), place);
        var nearest = GameUtils.GetLivingEnemies().MinBy(enemy => Vector3.Distance(enemy.Object.Position, place));
        return route.Towards(nearest?.Object.Position ?? place, place);
    }

    /// <summary>Chooses the nearest loot on the screen as the goal, and keeps it even when it is no longer on the screen.</summary>
    void LookForLoot(Battlefield field, Vector3 place)
    {
        List<Vector3> seen = [.. field.Loot];
        var isGone = loot is { } goal && (Battlefield.IsOnScreen(goal) || Vector3.Distance(goal, place) < BoxReach)
            && !seen.Exists(lying => Vector3.Distance(lying, goal) < BoxReach);
        if (isGone) loot = null;
        if (loot == null && seen.Count > 0) loot = seen.MinBy(lying => Vector3.Distance(lying, place));
    }

    static Vector3? WayOut((Vector2 Middle, float Reach) haze, Vector3 place)
    {
        const int looks = 16;
        return Enumerable.Range(0, looks).Select(look => haze.Middle + Vector2.UnitX.Rotate(360f * look / looks) * (haze.Reach + 2 * HazeDistance))
            .Select(static way => Navigation.Nearest(way.ToXZ(), HazeDistance, out var free, Route.Shoulders) ? free : (Vector3?)null)
            .Where(static free => free != null).MinBy(free => Vector3.Distance(free!.Value, place));
    }
}
