using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

public sealed class PlayPathCoinAnimationSignal : Signal<CoinAnimationController.PathCoinAnimData, Action>;

/// <summary>Draws all coins that fly across the lobby. Points are in the view's coordinates, with y pointing down.</summary>
public sealed class CoinAnimationController : Node
{
    const float CoinSize = 28;
    const float LobbyDuration = 0.9f, LobbyDelay = 0.1f; // seconds

    /// <summary>The place of the player's balance.</summary>
    static readonly Vector2 Balance = new(272, 50);

    public CoinAnimationController() => Touchable = false;

    /// <summary>Coins that follow one another along a smooth curve. Durations are in seconds.</summary>
    /// <param name="Path">Points on the curve, from its start on.</param>
    /// <param name="ScaleDuration">Duration of a coin's growth, and also of its shrinking.</param>
    public sealed record PathCoinAnimData(Vector2[] Path, int CoinAmount, float DelayBetweenCoins, float Duration, float ScaleDuration,
        Func<float, float> Ease);

    /// <summary>Sends coins to the player's balance.</summary>
    /// <param name="start">As a share of the view's size: 0.5, 0.5 is its middle.</param>
    public void PlayLobbyCoinAnimation(Vector2 start, int coins, Action? onComplete)
    {
        var from = start * Size;
        var bend = Vector2.Lerp(from, Balance, 0.5f) + new Vector2(0, 96);
        PlayPathCoinAnimation(new([from, bend, Balance], coins, LobbyDelay, LobbyDuration, LobbyDuration / 2, Ease.QuadInOut), onComplete);
    }

    /// <param name="onComplete">Runs after the last coin's delay, while some coins are still flying.</param>
    public void PlayPathCoinAnimation(PathCoinAnimData data, Action? onComplete)
    {
        Active = true;
        Run(FlyAll(data, onComplete));
    }

    public void HideAnimation()
    {
        foreach (var coin in Children)
        {
            coin.KillMotions(); // they would hide it while it flies again
            coin.Active = false;
        }
        Active = false;
    }

    IEnumerator<Wait> FlyAll(PathCoinAnimData data, Action? onComplete)
    {
        for (int i = 0; i < data.CoinAmount; i++)
        {
            Fly(data);
            yield return Wait.For(data.DelayBetweenCoins);
        }
        onComplete?.Invoke();
    }

    void Fly(PathCoinAnimData data)
    {
        var coin = Children.FirstOrDefault(coin => !coin.Active) ?? Add(new Drawing(CoinSize, CoinSize, DrawCoin));
        coin.Active = true;
        coin.Scale = Vector3.Zero;
        Vector3[] way = [.. data.Path.Select(point => coin.PositionBelow(new(point.X, point.Y)))];
        coin.Position = way[0];
        new Timeline(coin)
            .Append(coin.ScaleTo(1.5f, data.ScaleDuration, Ease.QuadOut))
            .Insert(0, coin.Follow(way[1..], data.Duration, data.Ease))
            .Insert(data.ScaleDuration, coin.ScaleTo(0, data.ScaleDuration, Ease.QuadIn))
            .Then(() => coin.Active = false);
    }

    static void DrawCoin(SKCanvas canvas, SKRect area)
    {
        Brush.Light(canvas, Brush.Around(area.MidX, area.MidY, 28), Palette.Glow.Fade(0.4f));
        Tokens.Draw(canvas, Token.Chip, area.MidX, area.MidY, CoinSize);
    }
}

public sealed class CoinAnimationMediator(CoinAnimationController view, PlayLobbyCoinAnimationSignal toBalance, PlayPathCoinAnimationSignal alongPath,
    HideCoinAnimationSignal hide) : Mediator
{
    protected override void OnRegister()
    {
        Listen(toBalance, view.PlayLobbyCoinAnimation);
        Listen(alongPath, view.PlayPathCoinAnimation);
        Listen(hide, view.HideAnimation);
    }
}
