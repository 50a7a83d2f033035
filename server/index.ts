import { loadTables } from "../tables";
import { features } from "./features";
import { GameServer } from "./GameServer";
import { defaultSettings, type Settings } from "./settings";
import { registerMessageClasses } from "./store/classes";
import { MemoryStore, type Store } from "./store/Store";

/** A local server with every feature, and the world that the store holds. */
export function createGameServer(
  settings: Partial<Settings> = {},
  store: Store = new MemoryStore(),
): GameServer {
  registerMessageClasses();
  loadTables();
  const server = new GameServer({ ...defaultSettings, ...settings }, store);
  for (const feature of features) feature(server);
  return server;
}
