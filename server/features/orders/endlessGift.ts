import { eCmdType, toJson } from "../../../client/message/commands";
import { endlessPacks, endlessRun } from "../../../client/src/module/VQEndlessGift/rules";
import { VQEndlessgiftTbl } from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { grant } from "../../player";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

const chainsOf = playerState("endlessGift", () => ({
  run: 0,
  taken: 0,
  /** The one before it, for what was ordered in its time and is paid now. */
  last: { run: 0, taken: 0 },
}));

/** A chain of packs, some free and some for money, each opened by the one before it. */
export function endlessGift(server: GameServer): void {
  /** The chain that lay out at that time, which is today's or the one before it. */
  function chainOf(player: Player, time = server.now): { run: number; taken: number } {
    const chain = chainsOf(player);
    const runAt = (at: number) => endlessRun(dayNumber(player.data.svrOpenTime, at, resetTime()));
    const run = runAt(server.now);
    if (chain.run !== run) {
      const last = { run: chain.run, taken: chain.taken };
      Object.assign(chain, { run, taken: 0, last });
    }
    return runAt(time) === chain.last.run ? chain.last : chain;
  }

  /** The pack whose turn it is. */
  function nextPack(player: Player, chain = chainOf(player)): VQEndlessgiftTbl | undefined {
    const pack = endlessPacks(chain.run).at(chain.taken);
    return pack && player.data.cLv >= pack.level ? pack : undefined;
  }

  function send(player: Player): void {
    const { run, taken } = chainOf(player);
    player.push(eCmdType.endlessGiftData, { numbers: [run, taken] });
  }

  server.onEnter(send);
  server.onNewDay(send);

  sell(server, (player, { id }, orderedAt) => {
    if (!VQEndlessgiftTbl.getAllCfg().some((row) => row.rechargeID === id)) return undefined;
    const chain = chainOf(player, orderedAt);
    const pack = nextPack(player, chain);
    return {
      refusal: pack?.rechargeID === id ? undefined : Refused.ConditionUnmet,
      deliver() {
        chain.taken++;
        send(player);
        return pack?.reward;
      },
    };
  });

  server.onCommand(eCmdType.endlessGift, (player, [id]) => {
    const pack = nextPack(player);
    if (pack?.ID !== id || pack.rechargeID) refuse(Refused.ConditionUnmet);
    chainOf(player).taken++;
    send(player);
    return { numbers: [id], texts: [toJson(grant(player, pack.reward))] };
  });
}
