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

const chainOf = playerState("endlessGift", () => ({ run: 0, taken: 0 }));

/** A chain of packs, some free and some for money, each opened by the one before it. */
export function endlessGift(server: GameServer): void {
  /** The pack whose turn it is, in the chain of the day. */
  function nextPack(player: Player): VQEndlessgiftTbl | undefined {
    const chain = chainOf(player);
    const run = endlessRun(dayNumber(player.data.svrOpenTime, server.now, resetTime()));
    if (chain.run !== run) Object.assign(chain, { run, taken: 0 });
    const pack = endlessPacks(run).at(chain.taken);
    return pack && player.data.cLv >= pack.level ? pack : undefined;
  }

  function send(player: Player): void {
    nextPack(player);
    const { run, taken } = chainOf(player);
    player.push(eCmdType.endlessGiftData, { numbers: [run, taken] });
  }

  server.onEnter(send);
  server.onNewDay(send);

  sell(server, (player, { id }) => {
    if (!VQEndlessgiftTbl.getAllCfg().some((row) => row.rechargeID === id)) return undefined;
    const pack = nextPack(player);
    return {
      refusal: pack?.rechargeID === id ? undefined : Refused.ConditionUnmet,
      deliver() {
        chainOf(player).taken++;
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
