using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>
/// Shows a turning coin while the game waits for an answer. Each call creates a ticket, which ends by a signal, by its time limit
/// or by <see cref="Ticket.Hide"/>. If it waits for the game server, it also ends when the server refuses a request and when requests are
/// dropped. The coin is visible as long as there is a ticket.
/// </summary>
public sealed class LoadingWidgetService
{
    const float FadeTime = 0.15f;

    readonly Node layer;
    readonly Mask mask;
    readonly TurningCoin coin;
    readonly List<Ticket> tickets = [];

    public LoadingWidgetService(Layers layers, RequestsDroppedSignal dropped, ResponseReceivedSignal received)
    {
        layer = layers.Waiting;
        mask = layer.Add(new Mask(), Place.Ground);
        coin = layer.Add(new TurningCoin(120) { Active = false });
        dropped.Add(() => GiveUp(Requests));
        received.Add(response =>
        {
            if (!response.isSuccess()) Requests.ForEach(End); // the refusal of a seat, for example, is the answer to another request
        });
    }

    /// <summary>Raised when the game server hasn't answered a request.</summary>
    public event Action? Unanswered;

    List<Ticket> Requests => tickets.FindAll(ticket => ticket.IsRequest);

    /// <summary>Waits until the game server answers with one of the signals, for at most 10 seconds.</summary>
    public Ticket ShowCanvasWithHideSignals(params IEnumerable<SignalBase> hideSignals)
    {
        var ticket = ShowCanvas(delay: 0.5f, hideSignals: hideSignals);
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
        var ticket = new Ticket(this, position, interactable, [.. hideSignals ?? []]) { Timeout = timeout };
        if (onTimeout != null) ticket.GivenUp += onTimeout;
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
            StartTimer(ticket);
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

    void StartTimer(Ticket ticket)
    {
        if (!ticket.IsVisible) return; // its time begins when the coin appears
        ticket.Timer?.Kill();
        if (ticket.Timeout > 0) ticket.Timer = layer.After(ticket.Timeout, () => RunOut(ticket));
    }

    void RunOut(Ticket ticket)
    {
        bool isHeld = ticket.IsRequest && tickets.Exists(other => other.HoldsRequests);
        if (!isHeld) GiveUp([ticket]);
    }

    void GiveUp(List<Ticket> unanswered)
    {
        unanswered.ForEach(End);
        unanswered.ForEach(ticket => ticket.GiveUp());
        if (unanswered.Exists(ticket => ticket.IsRequest)) Unanswered?.Invoke();
    }

    void End(Ticket ticket)
    {
        if (!tickets.Remove(ticket)) return;
        ticket.Timer?.Kill();
        foreach (var signal in ticket.Signals) signal.RemoveAny(ticket.Ended);
        if (ticket.HoldsRequests) Requests.ForEach(StartTimer);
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

        /// <summary>Raised when there won't be an answer any more.</summary>
        public event Action? GivenUp;

        public bool HasEnded => !service.tickets.Contains(this);

        /// <summary>Waits for an answer of the game server.</summary>
        public bool IsRequest { get; set; }

        /// <summary>Requests are sent after this wait, so their time begins when it ends.</summary>
        public bool HoldsRequests { get; set; }

        internal Vector2 Position { get; }
        internal bool Interactable { get; }
        internal SignalBase[] Signals { get; }
        internal Action<SignalBase> Ended { get; set; } = _ => { };
        internal Motion? Timer { get; set; }
        internal bool IsVisible { get; set; }
        internal float Timeout { get; init; }

        /// <summary>Does nothing if the ticket has already ended.</summary>
        public void Hide() => service.End(this);

        internal void GiveUp() => GivenUp?.Invoke();
    }
}
