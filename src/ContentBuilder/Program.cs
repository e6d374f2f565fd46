using Ostrevia.Engine;

Log.Info("Nothing to build yet.");
