/** How much of the game the lives of this process have reached: views that opened, requests of a client. */
import { eCmdType } from "../../client/message/commands";
import { FUIBase } from "../../client/src/manager/FGUI/FUIBase";
import { allViews } from "../../client/src/manager/FGUI/UINameConst";
import type { GameServer } from "../../server/GameServer";
import type { Player } from "../../server/Player";

export interface Reach {
  views: string[];
  requests: string[];
}

export const inReach: Reach = {
  views: Object.entries(allViews).flatMap(([name, entry]) => ("view" in entry ? name : [])),
  requests: [],
};
export const reached: Reach = { views: [], requests: [] };

const { enable } = FUIBase.prototype;
FUIBase.prototype.enable = function (this: FUIBase, args) {
  if (this.uiInfo) note(reached.views, this.uiInfo.uiName);
  return enable.call(this, args);
};

export function watchRequests(server: GameServer): void {
  watch(server["commands"], (command) => eCmdType[command]);
  watch(server["records"], (kind) => (kind as { name: string }).name);
}

type Handler = (player: Player, ...rest: never[]) => unknown;

/** The residents' requests take the same road, but they have no connection. */
function watch<Key>(handlers: Map<Key, Handler>, nameOf: (key: Key) => string): void {
  for (const [key, handler] of handlers) {
    const name = nameOf(key);
    note(inReach.requests, name);
    handlers.set(key, (player, ...rest) => {
      if (player.connection) note(reached.requests, name);
      return handler(player, ...rest);
    });
  }
}

function note(names: string[], name: string): void {
  if (!names.includes(name)) names.push(name);
}
