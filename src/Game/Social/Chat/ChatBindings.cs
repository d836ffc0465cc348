/*
 * Registers the chat and emoji classes with the container and ties three signals to the commands
 * that handle them.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class ChatBindings
{
    public static void Bind(BindingTable bindings)
    {
        // One shared instance, so the selection outlives the transient views below, which are
        // created anew for each request.
        bindings.AddSingleton<SelectedEmojiSet>();
        bindings.AddTransient<ChatView>();
        bindings.Mediate<ChatView, ChatMediator>();
        bindings.AddTransient<EmojiNotifications>();
        bindings.AddTransient<EmojiPanel>();
        bindings.AddTransient<EmojiSetView>();
        bindings.AddTransient<EmojiFooter>();
        bindings.AddToTable<ChatBubbleController>();
        bindings.AddToTable<WatcherSign>();
        bindings.On<ChatResponseSignal>().Run<ChatResponseCommand>();
        bindings.On<SendEmojiRequestSignal>().Run<SendEmojiRequestCommand>();
        bindings.On<SendEmojiResponseSignal>().Run<SendEmojiResponseCommand>();
    }
}
