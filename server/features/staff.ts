/*
 * Runs the text commands of operators: one line holds a command name and its argument, and the
 * answer is a short text. The handler first checks the account, then looks the name up in
 * commands. Goods, whether given at once or sent by mail, pass through pairIn, which bounds their
 * amounts. The remaining commands that do more than reply speak to the whole server by chat line
 * or notice.
 */
import { eCmdType } from "../../client/message/commands";
import { eChatType, enumChatType } from "../../client/message/enums";
import { cardField } from "../../client/message/vq/chatCards";
import { GMAddGS2C } from "../../client/message/game/Inventory";
import { type ItemPair, VQCurrencyTbl, VQEquipmentTbl, VQItemTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { deltaOf, grant } from "../players";
import { Refused, refuse } from "../refuse";
import { listIn, objectIn, wholeNumber } from "../requests";
import { broadcast, post } from "./chat/lines";
import { sendMail } from "./mails";

/** A mail whose title and text are the writer's. */
const FREE_MAIL = 3390;
/** A notice whose text is the speaker's. */
const FREE_NOTICE = 10009;
const [CLOSING_NOTICE, OPEN_NOTICE] = [10007, 10008];
const LONGEST_WAIT_MINUTES = 600;
/**
 * Holds for each pair of currency or item, not for a command as a whole: a list may contain
 * several pairs.
 */
const MOST_AT_ONCE = 1_000_000;
/** Of equipment, which lies in the bag piece by piece. */
const MOST_PIECES = 10;
const LONGEST_TITLE = 30;
const LONGEST_TEXT = 500;

/** What operators do from the game itself. Only marked accounts may, whatever their client shows. */
export function staff(server: GameServer): void {
  const { staffAccounts, development } = server.settings;
  const isStaff = ({ account }: Player) => development || staffAccounts.includes(account);

  const commands: Record<string, (player: Player, argument: string) => string> = {
    hello: () => "ok",
    give(player, argument) {
      const pairs = listIn(argument).map(pairIn);
      player.send(GMAddGS2C.with({ inv: grant(player, pairs) }));
      return "已发放";
    },
    mail(player, argument) {
      const { to, title, text, reward } = objectIn(argument);
      const target = to ? findByName(server, String(to)) : player;
      const pairs = Array.isArray(reward) ? reward.map(pairIn) : [];
      // The result is not needed. Goods that deltaOf refuses are refused here, before a mail
      // carries them.
      deltaOf(target, pairs);
      sendMail(target, FREE_MAIL, {
        values: [
          String(title ?? "").slice(0, LONGEST_TITLE),
          String(text ?? "").slice(0, LONGEST_TEXT),
        ],
        reward: pairs,
        isPaid: false,
      });
      return "邮件已寄出";
    },
    say(_, argument) {
      const msg = argument.trim().slice(0, LONGEST_TEXT);
      if (msg === "") refuse(Refused.BadRequest);
      const z7z8Str = cardField(eChatType.WorldGM, {});
      post(server, undefined, { type: enumChatType.world, nickname: "掌灯人", msg, z7z8Str });
      broadcast(server, FREE_NOTICE, msg);
      return "已喊话";
    },
    /** In so many minutes the server is stopped. */
    closing(_, argument) {
      // An empty argument becomes 0, which is below the least of 1.
      broadcast(server, CLOSING_NOTICE, wholeNumber(Number(argument), 1, LONGEST_WAIT_MINUTES));
      return "已喊话";
    },
    open() {
      broadcast(server, OPEN_NOTICE);
      return "已喊话";
    },
  };

  server.onCommand(eCmdType.gm, (player, _, [line]) => {
    if (!isStaff(player)) refuse(Refused.NoRight);
    // The line give [["GOLD",7]] splits into give and the rest, which may contain line breaks. A
    // line that does not fit leaves the name empty, and that is no command.
    const [, name = "", argument = ""] = /^(\w+) ?([^]*)$/.exec(line ?? "") ?? [];
    // Only own keys count, so a name such as toString, which objects inherit, is not taken for a
    // command.
    const run = Object.hasOwn(commands, name) ? commands[name] : refuse(Refused.BadRequest);
    return { texts: [run(player, argument)] };
  });
}

/** [key, amount] of a currency, an item or a piece of equipment. */
function pairIn(value: unknown): ItemPair {
  if (!Array.isArray(value)) refuse(Refused.BadRequest);
  const [key, amount] = value as [string | number, unknown];
  // ["GOLD", 7] is found among the currencies and may go up to a million; a key known only as
  // equipment is held to ten pieces.
  const isCounted = VQCurrencyTbl.getCfgByKey(String(key)) ?? VQItemTbl.getCfg(Number(key));
  if (!isCounted && !VQEquipmentTbl.getCfg(Number(key))) refuse("没有这种东西");
  return [key as ItemPair[0], wholeNumber(amount, 1, isCounted ? MOST_AT_ONCE : MOST_PIECES)];
}

const findByName = (server: GameServer, name: string): Player =>
  server.players.find(({ seen, username }) => seen.nickname === name || username === name) ??
  refuse(Refused.NoSuchPlayer);
