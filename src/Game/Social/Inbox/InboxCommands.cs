/*
 * Keeps the number of unread messages up to date, either from a response that the server sends or
 * by asking over HTTP. Both commands store the number in the user model and then announce it.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The server says how many messages are unread.</summary>
public sealed class CheckMessageBoxResponseCommand(CheckMessageBoxResponse response, UserModel userModel, CheckMessageBoxSuccessSignal success) :
    Command
{
    public override void Execute()
    {
        // A failed response leaves the old number in place.
        if (!response.isSuccess()) return;
        // Stored before the signal, so that a listener who reads the model finds the same number.
        userModel.numberOfUnreadMessages = response.unreadCount;
        success.Dispatch(response.unreadCount);
    }
}

/// <summary>Asks how many messages are unread.</summary>
public sealed class UnreadMessageCountCommand(QuellinHttpClient http, HttpRequestManager requests, UserModel userModel,
    CheckMessageBoxSuccessSignal success) : Command
{
    public override void Execute()
    {
        http.Send<InboxUnreadMessageCountResponse>(requests.CreateUnreadMessageCountRequest(), answer =>
        {
            userModel.numberOfUnreadMessages = answer.message_box_count!.Value;
            success.Dispatch(userModel.numberOfUnreadMessages);
        });
    }

    sealed class InboxUnreadMessageCountResponse : IHttpApiResponse
    {
        /// <summary>
        /// Nullable, to tell a missing number from 0 unread messages; IsSuccess rejects only the
        /// former.
        /// </summary>
        public int? message_box_count { get; set; }

        public bool IsSuccess() => message_box_count != null;
    }
}
