/*
 * Lets a player draw one row of the fortune table a day, paying its price for its reward, and show
 * that row in the world chat. `today` keeps the id of the drawn row until a new day sets it back
 * to 0, and both drawing and sharing turn on it. One command serves both: a first number other
 * than 0 shares, otherwise it draws.
 */
import { whyNoDraw } from "../../../client/src/module/VQAuctionCompany/rules";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eChatType,
  enumChatType,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import { VQAuctionCompanyFuTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, requireFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState } from "../../state";
import { postCard } from "../chat/lines";

const GREAT = 1;
/** Great luck comes once for so many small ones. */
const WEIGHTS = { great: 1, small: 3 };

/** The row that was drawn today, or 0. */
const fortuneOf = playerState("auctionFortune", () => ({ today: 0 }));

/** A lot a day, drawn in the hall. */
export function fortune(server: GameServer): void {
  const sendToday = (player: Player) =>
    player.push(eCmdType.ac_fu, { numbers: [fortuneOf(player).today], texts: [""] });
  server.onNewDay((player) => {
    fortuneOf(player).today = 0;
    sendToday(player);
  });
  server.onEnter(sendToday);

  server.onCommand(eCmdType.ac_fu, (player, [shares]) => {
    requireFunction(player, FunctionOpenType.AuctionCompany, server.now);
    if (shares) return share(player);
    refuseIf(whyNoDraw(fortuneOf(player).today));
    // The weight belongs to a row, not to its kind: with one great row and three small ones, great
    // luck has 1 part in 1 + 3 * 3 = 10.
    const row = player.chance.weighted(VQAuctionCompanyFuTbl.getAllCfg(), ({ type }) =>
      type === GREAT ? WEIGHTS.great : WEIGHTS.small,
    );
    if (!row) refuse(Refused.NotOpen);
    const inv = buy(player, row.pay, row.reward);
    // Set after `buy`, so that a purchase which throws leaves the draw open.
    fortuneOf(player).today = row.id;
    return { numbers: [row.id], texts: [toJson(inv)] };
  });
}

function share(player: Player) {
  const { today } = fortuneOf(player);
  if (!today) refuse(Refused.ConditionUnmet);
  postCard(player, enumChatType.world, eChatType.Auction, { fortune: today });
  count(player, ServerCounter.Shares);
  return { numbers: [today] as [number], texts: [""] as [""] };
}
