/*
 * Registers the shell's services and models, and connects signals to the commands that handle
 * them. A command bound here gets what its signal carries, so the signal's type argument and the
 * command's constructor have to change together.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class ShellBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddStarted<ResponseFactory>();
        bindings.AddStarted<NotificationBanners>();
        bindings.AddStarted<QuellinRoot>();
        bindings.AddStarted<AppPauseResumeTracker>();
        bindings.AddStarted<ServerWarnings>();
        bindings.AddSingleton<INotificationService, NotificationService>();
        bindings.AddSingleton<AppModel>();
        bindings.AddSingleton<UserModel>();
        // It has to be shared, since unsent texts are held only in its memory: a form with its own
        // instance would open empty.
        bindings.AddSingleton<Drafts>();
        bindings.AddSingleton<ProfilePictureHelper>();
        bindings.AddSingleton<QuellinHttpClient>();
        bindings.AddSingleton<HttpRequestManager>();
        // Once, because another run would initialize the logger, billing and tracking again.
        bindings.On<StartAppSignal>().Run<StartAppCommand>().Once();
        bindings.On<CheatRequestSignal>().Run<CheatRequestCommand>();
        bindings.On<QuellinResponseFailedSignal>().Run<QuellinResponseFailedCommand>();
        bindings.On<BanNotificationResponseSignal>().Run<BanNotificationResponseCommand>();
        bindings.On<UserBanErrorResponseSignal>().Run<UserBanErrorResponseCommand>();
        bindings.On<ServerReleaseNotificationResponseSignal>().Run<ServerReleaseNotificationResponseCommand>();
    }
}
