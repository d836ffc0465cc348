/*
 * Leads the map through a run, mostly in coroutines that wait for one animation after the other.
 * Initialize places everything without motion, and OnShown then plays the result of the last game
 * or prepares the next chest. BeginRun goes through GoToFirstStep to Play, which raises
 * StepClicked, and the answers come back through the public On methods. A result leads on to the
 * next step, to a prize or an offer of lives that the player has to close, or to ResetRun.
 * Meanwhile steps.Usable and model.EventState lock the path, and BecomeIdle releases both.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A run on the map: its start, the results of its games, and its end.</summary>
public sealed partial class TreasureHuntView
{
    const float AfterStart = 0.25f, BeforeRules = 0.5f, ChestEndDelay = 3.3f, AfterFlight = 1, AfterDrops = 0.5f;

    /// <summary>Places everything according to the player's run.</summary>
    public void Initialize()
    {
        var user = userModel.user;
        var result = model.EndState;
        // NextStep 0 alone isn't enough: the path can also end without a prize, and then the grand
        // prize isn't shown closed.
        bool hasWonAll = result is { NextStep: 0 } && result.Prize?.HasPrize() == true;
        int step = model.User.CurrentStep;
        pictures.RequestProfilePicture(user, walker.Picture);
        pictures.RequestProfilePicture(user, start.Picture);
        pictures.RequestProfilePicture(user, search.Picture);
        // The steps have to exist before one of them can be activated.
        steps.Spawn(model.TotalSteps);
        steps.ActivateStepImmediate(step);
        chests.Spawn();
        start.SetFee(model.EntranceFee);
        start.Active = start.CanStart = step == 0;
        // Before a run the step is 0, which would give a share below 0; the hidden walker waits at
        // step 1 instead.
        walker.SetPosition(ShareOf(Math.Max(1, step)));
        walker.Active = step > 0;
        lives.Refresh(model.User.RemainingLife);
        wallet.SetData(user, model.Uncollected);
        if (HasUncollectedPrize) model.SetPrizeOpen(user.uid, true);
        prizePlate.Redraw();
        ShowGrandPrize(isClosed: hasWonAll);
        ShowTime();
    }

    /// <summary>The map has become visible: shows what has happened since the last visit.</summary>
    public void OnShown()
    {
        if (model.EndState is { } result) Run(ShowResult(result));
        else
        {
            // If a chest has expired, its loss is shown first and the next chest is activated
            // after that motion.
            if (chests.ExpireChest() is { } loss) loss.Then(chests.ActivateNextChest);
            else chests.ActivateNextChest();
            if (model.CheckRefillLives()) OfferLives();
        }
        if (model.TakeFirstVisit(userModel.user.uid)) this.After(BeforeRules, ShowRules);
    }

    public void ShowTime()
    {
        countdown.SetLastCall(model.IsLastCall);
        countdown.StartTimer(model.TotalTime);
        start.IsEventOver = model.IsLastCall;
    }

    public void UpdateWallet() => wallet.UpdateData(userModel.user);

    /// <summary>The start button was pressed and can be paid.</summary>
    public void BeginRun()
    {
        start.CanStart = false; // a second click would pay twice
        steps.Usable = false; // and one on the first step would search twice
        // The reset comes first because the hearts are then drawn from the model.
        model.Reset();
        lives.Refresh(model.User.RemainingLife);
        Run(GoToFirstStep());
    }

    IEnumerator<Wait> GoToFirstStep()
    {
        yield return Wait.For(start.StartEventAnimation());
        yield return Wait.For(walker.ResetAnimation(ShareOf(1)));
        // There may be no hop to wait for, and then the run goes straight on.
        if (steps.ActivateStep(1) is { } hop) yield return Wait.For(hop);
        yield return Wait.For(AfterStart);
        Play(1);
    }

    /// <summary>The server looks for players.</summary>
    /// <param name="isNewRun">The fee has just been paid.</param>
    public void OnJoinStep(bool isNewRun)
    {
        // The mediator has already stored the new run in the model, so the full hearts and the
        // next chest can be read from it.
        if (isNewRun)
        {
            lives.Refresh(model.User.RemainingLife);
            UpdateWallet();
            chests.ActivateNextChest();
        }
        search.Show(model.User.CurrentStep, model.TotalSteps);
    }

    /// <summary>The server doesn't let the player play this step now.</summary>
    public void OnStepRefused()
    {
        steps.Usable = true;
        // If the run has started, the walker stays on his step. Otherwise the start animation has
        // brought him down for a run that was refused, so he flies up again and the start figure
        // returns with its button.
        if (model.HasStarted || walker is { Active: false }) return;
        steps.Reset();
        walker.FlyUp().Then(ReturnToStart);
    }

    public void HideSearch()
    {
        // SearchCancelled isn't raised here, because the mediator also calls this when the time
        // limit is over and tells the server itself. CancelSearch raises it for the player's own
        // click.
        search.Hide();
        steps.Usable = true;
        model.EventState = EEventState.Idle;
    }

    public void OnOpponentsFound() => search.HideCancel();

    public void OnChestEnd() => chests.ActivateNextChest();

    /// <summary>The server has answered whether lives were bought.</summary>
    public void OnLivesBought(BuyLivesResponse answer)
    {
        if (!answer.isSuccess())
        {
            // Play was refused, so the offer stays open and can be used again.
            refill.CanBuy = true;
            return;
        }
        refill.Hide();
        // An answer without lives ends the run. Otherwise the hearts fly in first, and the path is
        // released when they have landed.
        if (answer.RemainingLives <= 0) Run(ResetRun());
        else lives.Refill(model.User.RemainingLife).Then(BecomeIdle);
    }

    public void OnBuyingLives() => refill.CanBuy = false;

    void Play(int step)
    {
        // During an animation a step can't be played, even if a click gets through.
        if (model.EventState == EEventState.Animate) return;
        steps.Usable = false; // until the server has answered
        StepClicked?.Invoke(step);
    }

    void CancelSearch()
    {
        if (!search.IsOpen) return; // a double click
        HideSearch();
        SearchCancelled?.Invoke();
    }

    void OnChestTimeExpired(MiniChestController chest)
    {
        chest.Lose();
        // The delay leaves time for the chest's loss to be seen before the server is told. Its
        // answer then activates the next chest through OnChestEnd.
        this.After(ChestEndDelay, () => ChestEnded?.Invoke());
    }

    IEnumerator<Wait> ShowResult(TreasureHuntGameEndStateResponse result)
    {
        // This method has no yield of its own, so the lock and ProcessEndState take effect at
        // once, before the coroutine begins. That order matters, since ShowVictory and ShowDefeat
        // read the new step and lives from the model.
        model.EventState = EEventState.Animate;
        steps.Usable = false;
        model.ProcessEndState();
        return result.IsWinner ? ShowVictory(result) : ShowDefeat();
    }

    IEnumerator<Wait> ShowVictory(TreasureHuntGameEndStateResponse result)
    {
        int next = model.User.CurrentStep;
        if (chests.ExpireChest() is { } loss) yield return Wait.For(loss);
        // Step 0 after a victory means that the path is finished. With a prize the coroutine ends
        // at the reward, and OnGrandPrizeCollected resets the run later; without one it is reset
        // here.
        if (next == 0)
        {
            yield return Wait.For(walker.FlyUp());
            if (result.Prize?.HasPrize() == true) grandPrizeReward.Show(TreasureHuntModel.ConvertPrize(result.Prize)!);
            else yield return Run(ResetRun());
            yield break;
        }
        if (result.Prize?.HasPrize() == true && chests.GetChest(next) is { } chest)
        {
            // The walker vanishes into the chest and the path stays locked while the prize is
            // shown. OnChestCollected brings him back and releases it.
            yield return Wait.For(walker.JumpTo(ShareOf(next)));
            chest.Active = false;
            chestPrize.ShowAnimation(chest, PrizePart.Of(TreasureHuntModel.ConvertPrize(result.Prize)!, colors, severalTables: true));
            yield break;
        }
        yield return Wait.For(walker.MoveToPosition(ShareOf(next)));
        steps.ActivateStepImmediate(next);
        wallet.Collect(userModel.user);
        chests.ActivateNextChest();
        BecomeIdle();
    }

    IEnumerator<Wait> ShowDefeat()
    {
        if (chests.ExpireChest() is { } loss) yield return Wait.For(loss);
        yield return Wait.For(lives.LoseLife(model.User.RemainingLife));
        chests.ActivateNextChest();
        // With a life left the path is free again. Without one it stays locked, either behind the
        // offer until OnLivesBought or during the reset.
        if (model.User.RemainingLife > 0) BecomeIdle();
        else if (model.CheckRefillLives()) OfferLives();
        else yield return Run(ResetRun());
    }

    void OnChestCollected()
    {
        int step = model.User.CurrentStep;
        CollectPrize();
        // The jump has left the walker small, transparent and inactive, so he drops onto the step
        // anew. Nothing waits for this, and the path is released while he falls.
        walker.ResetAnimation(ShareOf(step));
        steps.ActivateStepImmediate(step);
        chests.ActivateNextChest();
        BecomeIdle();
    }

    void OnGrandPrizeCollected()
    {
        grandPrizeReward.Active = false;
        CollectPrize();
        Run(ResetRun());
    }

    void CollectPrize()
    {
        wallet.Collect(userModel.user);
        // Clears the mark that Initialize sets for a prize not yet collected.
        model.SetPrizeOpen(userModel.user.uid, false);
    }

    void OfferLives()
    {
        model.EventState = EEventState.Animate; // the next step can't be played without a life
        steps.Usable = false;
        refill.Show(model.User.LifePackages, model.User.CurrentStep, model.TotalSteps);
    }

    /// <summary>The run is over. As long as the event goes on, the next one can begin.</summary>
    IEnumerator<Wait> ResetRun()
    {
        // The run is cleared before the time is checked, so this also holds when the event is
        // over. In that case the path isn't released, because EventEnded makes the player leave
        // the room.
        model.HasStarted = false;
        model.User.CurrentStep = 0;
        model.Reset();
        if (model.TotalTime <= 0)
        {
            EventEnded?.Invoke();
            yield break;
        }
        ShowTime();
        steps.Reset();
        // After a finished path the walker has already flown off, and a second flight would only
        // cost time.
        if (walker.Active) yield return Wait.For(walker.FlyUp());
        yield return Wait.For(AfterFlight);
        if (model.HasMiniChests())
        {
            yield return Wait.For(chests.ResetAnimate(this));
            yield return Wait.For(AfterDrops);
        }
        lives.Refresh(model.User.RemainingLife);
        ShowGrandPrize(isClosed: false);
        ReturnToStart();
        BecomeIdle();
    }

    /// <summary>
    /// The button works again when the figure has landed, so that a new run can't begin during its
    /// return.
    /// </summary>
    void ReturnToStart() => start.ResetAnimation().Then(() => start.CanStart = true);

    void BecomeIdle()
    {
        steps.Usable = true;
        model.EventState = EEventState.Idle;
    }

    // The chest itself stands for coins, so they have no picture beside it.
    void ShowGrandPrize(bool isClosed) => grandPrize.Show(
        PrizePart.Of(model.BigReward, colors, severalTables: false).Where(part => part.Type != RewardType.Coins)
            .Select<PrizePart, Action<SkiaSharp.SKCanvas, float, float>>(part => (canvas, x, y) => part.Draw(canvas, x, y, 42)), isClosed);

    /// <summary>
    /// Step 1 is at 0. With 10 steps, step 5 is at 0.4 and step 10 at 0.9; the end of the path, 1,
    /// lies one step beyond the last. Math.Max prevents a division by zero when there are no steps.
    /// </summary>
    float ShareOf(int step) => (step - 1) / (float)Math.Max(1, model.TotalSteps);
}
