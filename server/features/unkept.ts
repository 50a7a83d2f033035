import type { GameServer } from "../GameServer";
import { transientState } from "../state";
import { broadcast } from "./chat/lines";

/** A notice whose text is the speaker's. */
const FREE_NOTICE = 10009;
const REMIND_SECONDS = 60;

const toldOf = transientState((_: GameServer) => ({ at: 0 }));

/** Whoever plays on while nothing is stored hears of it, and hears when it is over. */
export function unkept(server: GameServer): void {
  server.onSecond(() => {
    const told = toldOf(server);
    if (server.unkeptSince === undefined) {
      if (told.at > 0) broadcast(server, FREE_NOTICE, "存档恢复了，刚才的进度都记下了");
      told.at = 0;
    } else if (server.now >= told.at + REMIND_SECONDS) {
      broadcast(server, FREE_NOTICE, "服务器暂时存不了档，现在的进度可能会丢，请先歇一歇");
      told.at = server.now;
    }
  });
}
