/*
 * Shows one message: a framed picture on top, an action button that depends on the message type,
 * and the conversation in the remaining room. Init may be called again for another message; it
 * replaces the button, lays the page out and then lets the conversation load. A picture that fails
 * to load hides the frame, and the page is laid out anew without it.
 */
using System.Numerics;
using Microsoft.Extensions.DependencyInjection;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The page of one message: its picture and its button, with the conversation below.</summary>
public sealed class InboxMessageController : Node
{
    const float FrameHeight = 540, FrameRim = 10, Gap = 16, ButtonRoom = 110;

    readonly IServiceProvider services;
    readonly Drawing frame = new((canvas, area) => Surfaces.Paper(canvas, area, 28));
    readonly ImageLoader image;
    readonly ButtonGlow glow = new();
    Button? actionButton;

    public InboxMessageController(IServiceProvider services, ImageLoader image, InboxMessagesBetweenScroller conversation)
    {
        this.services = services;
        this.image = image;
        Conversation = conversation;
        Add(frame, Place.TopLeft(0, 0).ByEdge);
        frame.Add(image, Place.TopLeft(FrameRim, FrameRim).ByEdge);
        Add(conversation);
        Add(glow);
        image.OnFail += () =>
        {
            frame.Active = false;
            LayOut();
        };
    }

    public InboxMessagesBetweenScroller Conversation { get; }

    public void Init(InboxMessageDataModel model, InboxPanel panel)
    {
        // Set before the load starts, so that a failure raised during Load isn't overwritten.
        frame.Active = model.HasImage;
        image.Load(model.GetImage());
        ShowButton(model, panel);
        // Comes before Show, which sizes its rows by the room that the conversation has been
        // given.
        LayOut();
        Conversation.Show(model);
    }

    protected override void OnResize() => LayOut();

    void ShowButton(InboxMessageDataModel model, InboxPanel panel)
    {
        glow.Stop();
        actionButton?.Destroy();
        actionButton = null;
        // Without a behaviour for this message type the page has no button, and the old one is
        // already gone.
        if (services.GetKeyedService<InboxAbstractBehaviour>(model.GetMessageType()) is not { } behaviour) return;
        actionButton = Add(new Button("", Kind.Go) { Size = new(200, 66) });
        behaviour.Init(actionButton, model, panel);
        actionButton.Clicked += behaviour.OnButtonClick;
        actionButton.Clicked += glow.Stop;
        glow.Size = actionButton.Size;
        // The behaviour may have switched the button off in Init, so this is checked last.
        if (model.HasImage && actionButton.Active) glow.Glow();
    }

    void LayOut()
    {
        if (Conversation == null || Size.Y < 1) return;
        bool hasButton = actionButton is { Active: true };
        frame.Size = new(Size.X, FrameHeight);
        image.Size = frame.Size - new Vector2(2 * FrameRim);
        float top = frame.Active ? FrameHeight + Gap : 0;
        // Room below is needed only without a picture, since the button otherwise sits in the
        // frame's corner. At a height of 900 the conversation gets 344 with a picture, and 790
        // with a button alone.
        float bottom = hasButton && !frame.Active ? ButtonRoom : 0;
        Conversation.Place = Place.TopLeft(0, top).ByEdge;
        Conversation.Size = new(Size.X, Size.Y - top - bottom);
        if (!hasButton) return;
        actionButton!.Place = frame.Active ? Place.TopRight(25 + FrameRim, 18 + FrameRim).ByEdge : Place.Bottom(43);
        glow.Place = actionButton.Place;
    }
}
