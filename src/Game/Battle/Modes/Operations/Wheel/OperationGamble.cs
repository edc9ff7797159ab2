/*
 * Runs the wheel from its setup to the reveal of a prize. Setup makes one cell per prize and must
 * come before the animations, which find the prizes by their place in the row. PlayIdleAnimation
 * lets the pointer stroll until a spin starts. PlayGambleAnimAndGetReward draws the prize first,
 * then plays a way that ends there, calls Reveal and finally reports back. Won prizes stay in the
 * row, but later spins pass over them.
 */
using GambleReward = Game.OperationController.GambleReward;

namespace Game;

/// <summary>A wheel of fortune that shows its prizes in a row. A pointer runs along the row and stops at the drawn prize.</summary>
public sealed partial class OperationGamble : Component
{
    const int Rounds = 6;
    const float FirstPause = 0.075f, LastPause = 0.5f, AfterReveal = 1;

    const float StepScale = 1.15f, StepSeconds = 0.15f, IdleScale = 1.1f, IdleSeconds = 0.25f, IdlePause = 0.675f;
    const float JumpReach = 20, JumpOut = 0.45f, JumpBack = 0.15f;

    readonly List<OperationRewardCell> rewardCells = [];

    /// <summary>
    /// The prizes that can still be drawn. Draw removes each one it returns, while its cell stays
    /// in the row.
    /// </summary>
    List<GambleReward> remainingRewards = [];

    GambleReward? firstPrize;

    /// <summary>
    /// The place in the row that the pointer marked last, or -1 before it has marked one. The next
    /// spin starts from here.
    /// </summary>
    int arrowIndex = -1;

    Tween idleTween, arrowJumpTween, spin;
    int spinStart;
    bool isTurning;

    static Sounds Sounds => SceneReferences.Sounds;

    /// <param name="prizes">the prizes to show, or null to hide the wheel</param>
    /// <param name="firstPrize">the first spin's prize, if it was already drawn and given</param>
    public void Setup(GambleReward[]? prizes, GambleReward? firstPrize = null)
    {
        Object.Active = prizes != null;
        if (prizes == null) return;
        rewardContent.Object.DestroyChildrenImmediate();
        rewardCells.Clear();
        selectionArrow.Object.Active = false;
        rim.course = LampRim.Course.Still;
        foreach (var prize in prizes)
        {
            var cell = OperationRewardCell.Template.Create(rewardContent.Object);
            cell.Setup(prize, clickableCells);
            rewardCells.Add(cell);
        }
        // A copy, so that Draw doesn't change the caller's array.
        remainingRewards = [.. prizes];
        this.firstPrize = firstPrize;
        PlaceCells();
    }

    // ---- While the wheel rests

    public void PlayIdleAnimation(float delay)
    {
        arrowJumpTween.Kill();
        idleTween.Kill();
        // The field holds the delay first and the stroll later, so killing it stops whichever of
        // the two is current.
        idleTween = AfterReal(delay, () =>
        {
            var stroll = Tween.Sequence(owner: this);
            for (var i = 0; i < rewardCells.Count; i++)
            {
                // Each step needs its own copy. The loop variable is shared, and by the time the
                // steps run it would be past the last prize.
                var place = i;
                stroll.Call(() =>
                {
                    Sounds.preSpinBleep?.Play();
                    PointAt(place, IdleScale, IdleSeconds, Ease.OutQuad);
                }).Wait(IdlePause);
            }
            idleTween = stroll.Repeat().RealTime();
        });
    }

    void PointAt(int place, float scale, float seconds, Ease ease)
    {
        arrowIndex = place;
        selectionArrow.Object.Active = true;
        selectionArrow.AnchoredPosition = rewardCells[place].Rect.AnchoredPosition;
        selectionArrow.Object.SettleFrom(scale, seconds).With(ease);
    }

    void PlayArrowJump()
    {
        arrowJumpTween.Kill();
        // The resting heights are read only after the old jump is killed. Read in the middle of a
        // jump, a height shifted by up to 20 would become the new rest.
        var (top, bottom) = (arrowTop.AnchoredPosition.Y, arrowBot.AnchoredPosition.Y);
        arrowJumpTween = Tween.Sequence(owner: arrowTop)
            .Append(arrowTop.AnchorYTo(top + JumpReach, JumpOut).With(Ease.OutQuad))
            .Join(arrowBot.AnchorYTo(bottom - JumpReach, JumpOut).With(Ease.OutQuad))
            .Append(arrowTop.AnchorYTo(top, JumpBack).With(Ease.InQuad)).Join(arrowBot.AnchorYTo(bottom, JumpBack).With(Ease.InQuad))
            .Repeat().RealTime().Finally(() => (arrowTop.AnchoredPosition, arrowBot.AnchoredPosition) = (new(0, top), new(0, bottom)));
    }

    // ---- A spin

    /// <param name="done">called when the won prize has been shown, or immediately if no prize is left</param>
    public void PlayGambleAnimAndGetReward(Action done)
    {
        // The prize belongs to the player as soon as it is drawn, so the counters are held until
        // Reveal. The early exit below must release them too.
        MoneyCounters.Hold(this);
        var prize = Draw();
        var stop = rewardCells.FindIndex(cell => cell.rewardData == prize);
        if (prize == null || stop < 0)
        {
            MoneyCounters.Release(this);
            done();
            return;
        }
        idleTween.Kill();
        arrowJumpTween.Kill();
        // Prizes from earlier spins change from the tick to the dark overlay, so that only the new
        // prize will carry a tick.
        foreach (var cell in rewardCells)
            if (cell.received) cell.SetClaimed(true);

        var way = FindWay(stop);
        Sounds.spinInit?.Play();
        rim.course = LampRim.Course.Running;
        spin = Tween.Sequence(owner: this);
        spinStart = Time.FrameCount;
        isTurning = true;
        // The pauses grow from about 0.075 to 0.5 seconds along a quartic curve, so the pointer
        // slows down mostly near the end. Half way, a pause is still only about 0.1 seconds.
        for (var i = 0; i < way.Count; i++)
        {
            var place = way[i];
            spin.Call(() =>
            {
                Sounds.spinBleep?.Play();
                PointAt(place, StepScale, StepSeconds, Ease.OutBack);
            }).Wait(InterpolationUtils.QuartEaseIn(FirstPause, LastPause, (i + 1f) / way.Count));
        }
        spin.Call(() => Reveal(stop)).Wait(AfterReveal).Call(done).RealTime();
    }

    /// <summary>Returns a prize that the player now owns, or null if no prize is left.</summary>
    GambleReward? Draw()
    {
        // A prize that was drawn beforehand is used once and then cleared, so the next spin draws
        // a new one.
        var prize = firstPrize ?? OperationController.WinPrize(remainingRewards);
        firstPrize = null;
        if (prize != null) remainingRewards.Remove(prize);
        return prize;
    }

    protected override void Frame()
    {
        if (isTurning && Haste.IsAsked(spinStart)) spin.AtSpeed(Haste.Speed);
    }

    /// <summary>
    /// Returns the places that the pointer visits, in order. The pointer runs several rounds over the remaining prizes and stops at the
    /// drawn one.
    /// </summary>
    List<int> FindWay(int stop)
    {
        // The drawn prize is marked as received only in Reveal, so it is still in this list.
        var left = Enumerable.Range(0, rewardCells.Count).Where(place => !rewardCells[place].received).ToList();
        var start = left.FindIndex(place => place >= arrowIndex);
        // The steps end at index 6 * count + index of the stop, which the remainder turns back
        // into the stop. For example, with places 0, 2 and 3 left, the pointer at 1 and the stop
        // at 3, the way starts at index 1 and has 18 + 2 + 1 - 1 = 20 steps. The last index is 20,
        // and 20 % 3 = 2 is place 3.
        var steps = Rounds * left.Count + left.IndexOf(stop) + 1 - Math.Max(start, 0);
        return [.. Enumerable.Range(Math.Max(start, 0), steps).Select(step => left[step % left.Count])];
    }

    void Reveal(int stop)
    {
        // Cleared before the speed is reset, so that Frame can't speed up the pause after the
        // reveal.
        isTurning = false;
        MoneyCounters.Release(this);
        spin.AtSpeed(1);
        PlayArrowJump();
        rim.course = LampRim.Course.Blinking;
        var cell = rewardCells[stop];
        cell.SetReceived(true);
        cell.AnimateReceived();
        stars.Object.Position = cell.Object.Position;
        stars.Play(Color.White, StarCount, StarSpeed);
    }
}
