Engine.Log.Info("Brackwater");
