/*
 * Runs a chain of packs that the player takes strictly in order, free ones by command and paid
 * ones through an order. The state is the chain's run and the number of packs taken, and every
 * path reaches it through chainOf, which first replaces a chain whose time is over. Both ways of
 * taking a pack raise the count and push the new place to the client.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  CHAIN_DAYS,
  endlessPacks,
  endlessRun,
} from "../../../client/src/module/VQEndlessGift/rules";
import { type ItemPair, VQEndlessgiftTbl } from "../../../client/src/tbl";
import { dayNumber, dayStart, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { sendMail } from "../mails";

const LEFT_MAIL = 3600;

/**
 * taken is a count and also the index of the next pack: with 2 taken, the pack at index 2 is open.
 */
interface Chain {
  run: number;
  taken: number;
}

const chainsOf = playerState("endlessGift", (): Chain => ({ run: 0, taken: 0 }));

/** A chain of packs, some free and some for money, each opened by the one before it. */
export function endlessGift(server: GameServer): void {
  /** What a bought pack has opened and nobody has taken goes by mail when a new chain is laid out. */
  function chainOf(player: Player): Chain {
    // A chain is replaced when it is first looked at after its run has passed. With free, paid,
    // free, free, paid and 2 taken, the two free packs in the middle are mailed; with 1 taken
    // nothing was paid, so nothing is mailed. A new player's 0 taken gives an empty slice and no
    // mail either.
    const chain = chainsOf(player);
    const { svrOpenTime } = player.data;
    const run = endlessRun(dayNumber(svrOpenTime, server.now, resetTime()));
    if (chain.run === run) return chain;
    const taken = endlessPacks(chain.run).slice(0, chain.taken);
    const hasPaid = taken.some(({ rechargeID }) => rechargeID);
    const reward = hasPaid ? mergePairs(freeFrom(chain, chain.taken)) : [];
    if (reward.length > 0)
      sendMail(player, LEFT_MAIL, { values: ["连环礼"], reward, isPaid: true });
    // The stored object is changed in place, since a fresh one would not reach the player's state.
    return Object.assign(chain, { run, taken: 0 });
  }

  /** The pack whose turn it is. */
  function nextPack(player: Player): VQEndlessgiftTbl | undefined {
    const { run, taken } = chainOf(player);
    // Past the last pack, at() gives undefined, which means that the chain is finished.
    const pack = endlessPacks(run).at(taken);
    return pack && player.data.cLv >= pack.level ? pack : undefined;
  }

  function send(player: Player): void {
    const { run, taken } = chainOf(player);
    player.push(eCmdType.endlessGiftData, { numbers: [run, taken] });
  }

  server.onEnter(send);
  server.onNewDay(send);

  sell(server, (player, { id }) => {
    const chain = chainOf(player);
    const packs = endlessPacks(chain.run);
    const at = packs.findIndex(({ rechargeID }) => rechargeID === id);
    if (at < 0) return undefined;
    const { reward } = packs[at];
    // This compares row objects, so endlessPacks has to hand out the same rows on each call.
    const isNext = nextPack(player) === packs[at];
    const firstDay = dayStart(player.data.svrOpenTime, resetTime());
    return {
      refusal: at < chain.taken ? Refused.SoldOut : isNext ? undefined : Refused.ConditionUnmet,
      deliver() {
        chain.taken++;
        send(player);
        return reward;
      },
      term: {
        endsAt: firstDay + (chain.run - 1 + CHAIN_DAYS) * SECONDS_PER_DAY,
        // Buying this pack also opens the free ones right behind it, so they count towards its
        // worth.
        worth: () => [...reward, ...freeFrom(chain, at + 1)],
      },
    };
  });

  server.onCommand(eCmdType.endlessGift, (player, [id]) => {
    const pack = nextPack(player);
    // When no pack is open, pack?.ID is undefined and matches no numeric id. A pack with a
    // rechargeID has to go through an order.
    if (pack?.ID !== id || pack.rechargeID) refuse(Refused.ConditionUnmet);
    chainOf(player).taken++;
    send(player);
    return { numbers: [id], texts: [toJson(grant(player, pack.reward))] };
  });
}

/** What the free packs hold that follow one another from this place on. */
function freeFrom({ run }: Chain, at: number): ItemPair[] {
  const packs = endlessPacks(run).slice(at);
  // findIndex gives -1 when no paid pack follows. Then everything to the end counts, whereas
  // slice(0, -1) would lose the last pack.
  const bought = packs.findIndex(({ rechargeID }) => rechargeID);
  return packs.slice(0, bought < 0 ? undefined : bought).flatMap(({ reward }) => reward);
}
