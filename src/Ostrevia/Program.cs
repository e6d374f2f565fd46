// Plays one session with the accepted options and returns its exit code.
WindowsConsole.Join();
return Options.Read(args, options =>
{
    using var session = new Session(options);
    return session.Play();
});
