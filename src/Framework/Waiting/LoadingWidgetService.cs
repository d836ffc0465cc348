using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>
/// Shows a turning coin while the game waits for an answer. Each call creates a ticket, which ends by a signal, by its time limit
/// or by <see cref="Ticket.Hide"/>. The coin is visible as long as there is a ticket.
/// </summary>
public sealed class LoadingWidgetService
{
    const float FadeTime = 0.15f;

    readonly Node layer;
    readonly Mask mask;
    readonly TurningCoin coin;
    readonly List<Ticket> tickets = [];

    public LoadingWidgetService(Layers layers, SocketDisconnectedSignal disconnected)
    {
        layer = layers.Waiting;
        mask = layer.Add(new Mask(), Place.Ground);
        coin = layer.Add(new TurningCoin(120) { Active = false });
        disconnected.Add(_ => OnDisconnected());
    }

    /// <summary>Raised when <see cref="ShowCanvasWithHideSignals"/> has waited in vain.</summary>
    public event Action? Unanswered;

    /// <summary>Waits for one of the signals, for at most 10 seconds.</summary>
    public Ticket ShowCanvasWithHideSignals(params IEnumerable<SignalBase> hideSignals)
    {
        var ticket = ShowCanvas(delay: 0.5f, hideSignals: hideSignals, onTimeout: () => Unanswered?.Invoke());
        ticket.IsRequest = true;
        return ticket;
    }

    /// <param name="timeout">Seconds; 0 for no limit.</param>
    /// <param name="delay">Seconds before the coin appears, so that it isn't shown for quick answers.</param>
    /// <param name="position">The offset from the middle of the window.</param>
    /// <param name="interactable">The player can use the game meanwhile.</param>
    /// <returns>The ticket to hide when the wait is over, unless a signal does this.</returns>
    public Ticket ShowCanvas(float timeout = 10, float delay = 0.3f, Vector2 position = default, bool interactable = false,
        IEnumerable<SignalBase>? hideSignals = null, Action? onTimeout = null)
    {
        var ticket = new Ticket(this, position, interactable, [.. hideSignals ?? []]);
        tickets.Add(ticket);
        ticket.Ended = _ => End(ticket);
        foreach (var signal in ticket.Signals) signal.AddAny(ticket.Ended);
        if (delay > 0) ticket.Timer = layer.After(delay, Appear);
        else Appear();
        return ticket;

        void Appear()
        {
            ticket.IsVisible = true;
            ShowCoin();
            if (timeout > 0) ticket.Timer = layer.After(timeout, RunOut);
        }

        void RunOut()
        {
            End(ticket);
            onTimeout?.Invoke();
        }
    }

    /// <summary>Ends the oldest visible ticket, whoever created it. If none is visible yet, all are ended.</summary>
    public void HideCanvas()
    {
        if (tickets.Find(ticket => ticket.IsVisible) is { } oldest) End(oldest);
        else ForceHideCanvas();
    }

    public void ForceHideCanvas()
    {
        while (tickets.Count > 0) End(tickets[^1]);
    }

    void OnDisconnected()
    {
        var lost = tickets.FindAll(ticket => !ticket.OutlivesConnection);
        foreach (var ticket in lost) End(ticket);
        if (lost.Exists(ticket => ticket.IsRequest)) Unanswered?.Invoke();
    }

    void End(Ticket ticket)
    {
        if (!tickets.Remove(ticket)) return;
        ticket.Timer?.Kill();
        foreach (var signal in ticket.Signals) signal.RemoveAny(ticket.Ended);
        ShowCoin();
    }

    void ShowCoin()
    {
        var seen = tickets.FindAll(ticket => ticket.IsVisible);
        coin.Active = seen.Count > 0;
        if (coin.Active) coin.Place = Place.Center(seen[^1].Position.X, seen[^1].Position.Y);
        mask.Darken(seen.Exists(ticket => !ticket.Interactable) ? Surfaces.Dark : 0, FadeTime);
    }

    /// <summary>One wait for which the coin is shown.</summary>
    public sealed class Ticket
    {
        readonly LoadingWidgetService service;

        internal Ticket(LoadingWidgetService service, Vector2 position, bool interactable, SignalBase[] signals)
        {
            this.service = service;
            Position = position;
            Interactable = interactable;
            Signals = signals;
        }

        /// <summary>True after an answer, after the time limit, and when the connection was lost.</summary>
        public bool HasEnded => !service.tickets.Contains(this);

        /// <summary>The loss of the connection doesn't end the wait.</summary>
        public bool OutlivesConnection { get; set; }

        internal Vector2 Position { get; }
        internal bool Interactable { get; }
        internal SignalBase[] Signals { get; }
        internal Action<SignalBase> Ended { get; set; } = _ => { };
        internal Motion? Timer { get; set; }
        internal bool IsVisible { get; set; }
        internal bool IsRequest { get; set; }

        /// <summary>Does nothing if the ticket has already ended.</summary>
        public void Hide() => service.End(this);
    }
}
