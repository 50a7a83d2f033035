import { registerCatalogue } from "../client/message/catalogue";
import { loadTables } from "../tables";
import { features } from "./features";
import { GameServer } from "./GameServer";
import { defaultSettings, type Settings } from "./settings";

/** A local server with every feature and no players yet. */
export function createGameServer(settings: Partial<Settings> = {}): GameServer {
  registerCatalogue();
  loadTables();
  const server = new GameServer({ ...defaultSettings, ...settings });
  for (const feature of features) feature(server);
  return server;
}
