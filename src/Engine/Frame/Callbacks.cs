namespace Ostrevia.Engine;

static class Callbacks
{
    /// <summary>Calls them in order; one that fails is logged and stops none of the others.</summary>
    public static void CallEach(this Action? callbacks)
    {
        if (callbacks is null) return;
        foreach (var callback in Delegate.EnumerateInvocationList(callbacks))
        {
            try
            {
                callback();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
