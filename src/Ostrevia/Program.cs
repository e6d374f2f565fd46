using Ostrevia.Engine;

Log.Info("Ostrevia");
