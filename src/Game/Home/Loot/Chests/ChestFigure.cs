/*
 * Animates a model of a chest through its drop, shakes, opening and exit. Setup must run first,
 * because it builds the stand, body, lid and gold that the other methods move. Appear plays the
 * whole entrance, Hold and Give replay parts of it for later rewards, and Leave shrinks the stand
 * away. Squash and stretch act on the stand's scale, falls and shakes on the body, so these tweens
 * don't disturb each other.
 */
namespace Game;

/// <summary>The animated model of a chest on a screen.</summary>
public sealed class ChestFigure : Component
{
    /// <summary>The size of one metre of the model, in canvas units.</summary>
    const float Metre = 620;

    /// <summary>Degrees.</summary>
    const float SeenFromAbove = 26, Turned = 206, LidOpen = 102, Lean = 7;

    /// <summary>In metres.</summary>
    const float DropHeight = 3.4f, Hop = 0.1f;

    const float FallSeconds = 0.36f, SquashSeconds = 0.07f, RestSeconds = 0.2f, LidSeconds = 0.15f, LidShutSeconds = 0.1f, ShakeSeconds = 0.2f,
        TrembleSeconds = 0.08f;
    const int Shakes = 3;

    /// <summary>
    /// Each multiplies out to nearly 1 (1.16 × 0.78 × 1.1 is about 0.995), so the chest seems to
    /// keep its volume. Uses must multiply by Metre, since the stand's scale also turns metres into
    /// canvas units.
    /// </summary>
    static readonly Vector3 flat = new(1.16f, 0.78f, 1.1f), tall = new(0.9f, 1.16f, 0.94f);

    // The stand holds the body, and the body holds the lid and the gold.
    SceneObject? stand;
    SceneObject body = null!;
    SceneObject? lid;
    SceneObject? gold;
    SceneObject? glints;

    const float GlintsAbove = 0.15f;

    /// <summary>
    /// Can run again for another look: the old stand goes with its parts, while the glints hang on
    /// this object's own rect and are kept. The body waits at DropHeight until Appear brings it
    /// down.
    /// </summary>
    public void Setup(string look)
    {
        stand?.DestroyNow();
        stand = new SceneObject("Stand")
        {
            Parent = Object, LocalPosition = new(0, 0, -Metre), LocalScale = new(Metre), LocalEulerAngles = new(-SeenFromAbove, 0, 0),
        };
        body = new SceneObject("Body") { Parent = stand, LocalPosition = new(0, DropHeight, 0) };
        var model = GameModels.Build(look, detail: 2);
        (model.Parent, model.LocalEulerAngles) = (body, new(0, Turned, 0));
        lid = model.Children.FirstOrDefault(static part => part.Name == "lid");
        glints ??= this.Rect.Child(nameof(Glints)).Sized(Metre * 0.8f, Metre * 0.5f).Object.Add<Glints>().Object;
        glints.MoveToFront();
        gold = null;
        // The lid's height marks the brim, where the gold goes. A model without a part named "lid"
        // gets no gold and no glints.
        if (lid is { LocalPosition.Y: var brim })
        {
            gold = GameModels.Build("ChestGold", detail: 2);
            gold.Parent = model;
            gold.LocalPosition = new(0, brim, 0);
            gold.Active = false;
        }
        foreach (var part in stand.AllInChildren<Visual>()) part.Object.Layer = Visual.CanvasLayer;
        stand.Wake();
        ShowGold(false);
    }

    /// <summary>
    /// Calls opens after about 1.45 s: 0.36 fall, 0.27 squash, 0.1 pause, three shakes of 0.2 and
    /// 0.12 for the last crouch.
    /// </summary>
    public Tween Appear(Action landed, Action shakes, Action opens)
    {
        var way = Tween.Sequence(owner: stand).Append(body.MoveLocalTo(Vector3.Zero, FallSeconds).With(Ease.InQuad)).Call(landed);
        Squash(way);
        way.Wait(RestSeconds / 2).Call(shakes);
        for (var shake = 0; shake < Shakes; shake++) Shake(way, shake % 2 == 0 ? Lean : -Lean, ShakeSeconds);
        way.Append(stand!.ScaleTo(flat * Metre, 0.12f).With(Ease.OutQuad)).Call(opens);
        return OpenLid(way).RealTime();
    }

    public void Give()
    {
        var way = Tween.Sequence(owner: stand).Append(stand!.ScaleTo(flat * Metre, SquashSeconds));
        OpenLid(way).RealTime();
    }

    /// <summary>Shuts the chest and lets it tremble, before it gives a rare reward.</summary>
    public Tween Hold(float seconds)
    {
        var way = Tween.Sequence(owner: stand);
        if (lid != null) way.Append(TurnLid(0, LidShutSeconds).With(Ease.InQuad)).Call(() => ShowGold(false));
        Squash(way);
        // The time left after shutting, squashing and resting is filled with shakes. For 1.17 s
        // that is 0.8 / 0.08 = 10, leaning from 0.3 up to 1.2 times Lean. If no time is left,
        // there are none.
        var shakes = (int)MathF.Round((seconds - LidShutSeconds - SquashSeconds - RestSeconds) / TrembleSeconds);
        for (var shake = 0; shake < shakes; shake++) Shake(way, (shake % 2 == 0 ? Lean : -Lean) * (0.3f + shake / (float)shakes), TrembleSeconds);
        return way.RealTime();
    }

    public void Leave(float seconds)
    {
        ShowGold(false);
        stand!.ScaleTo(0, seconds).With(Ease.InBack).RealTime();
    }

    Tween OpenLid(Tween way)
    {
        way.Call(() => ShowGold(true));
        way.Append(stand!.ScaleTo(tall * Metre, SquashSeconds)).Join(body.JumpLocalTo(Vector3.Zero, Hop, 2 * SquashSeconds + 0.06f));
        if (lid != null) way.Join(TurnLid(LidOpen, LidSeconds).With(Ease.OutBack));
        return way.Append(stand!.ScaleTo(Metre, RestSeconds).With(Ease.OutBack));
    }

    void Squash(Tween way) => way.Append(stand!.ScaleTo(flat * Metre, SquashSeconds)).Append(stand!.ScaleTo(Metre, RestSeconds).With(Ease.OutBack));

    void Shake(Tween way, float lean, float seconds) => way
        .Append(body.TurnLocalTo(new(0, 0, lean), seconds / 2).With(Ease.OutQuad))
        .Join(body.MoveLocalTo(new(0, Hop * MathF.Abs(lean) / Lean / 2, 0), seconds / 2).With(Ease.OutQuad))
        .Append(body.TurnLocalTo(default, seconds / 2).With(Ease.InQuad))
        .Join(body.MoveLocalTo(Vector3.Zero, seconds / 2).With(Ease.InQuad));

    void ShowGold(bool isShown)
    {
        if (gold != null) gold.Active = isShown;
        glints!.Active = isShown && gold != null;
        // The glints are not under the scaled stand, so the gold's height must be converted from
        // metres to canvas units.
        if (gold != null) glints.LocalPosition = new(0, (gold.LocalPosition.Y + GlintsAbove) * Metre, 0);
    }

    Tween TurnLid(float degrees, float seconds) => lid!.TurnLocalTo(new(-degrees, 0, 0), seconds);
}
