/*
 * Checks texts against a word list and changes how a player appears: name, head, frames and chat
 * background. The checks build on one another: isCleanText looks for bad words, isCleanName also
 * refuses unseen characters, and fitsInRoleName also refuses certain signs. A profile change runs
 * its checks and takes its payment before the first field is written, so a refusal leaves the old
 * look in place. Head and frame share one number, headIcon, which is taken apart and packed again
 * when one of the two changes.
 */
import { eCmdType } from "../../client/message/commands";
import { LookKind, RenameKind, Sex } from "../../client/message/enums";
import { GuideChgNicknameMSG } from "../../client/message/game/GLoginMsg";
import {
  frameOf,
  headOf,
  LOOK_TABLES,
  type LookRow,
  ownsLook,
  packHead,
  RENAME_CARD,
} from "../../client/src/module/VQSettings/rules";
import { VQChatBgTbl, VQHeadFrameTbl, VQHeadTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState } from "../state";
import { pay } from "../players";
import { Refused, refuse } from "../refuse";
import { UNSEEN } from "../requests";
import { noteNewName, requireGuildName } from "./guild/sameName";

/** What the local server has in place of a publisher's text check. */
const BAD_WORDS = ["外挂", "代充", "管理员", "笨蛋"];
/**
 * Both bounds are allowed and are measured by the string's length: one character is refused, 2 to
 * 12 pass, 13 are refused.
 */
const NAME = { shortest: 2, longest: 12 };
const SIGNS = /[/{}[\]'~!@#$%^&*()=+<>]/;
const OUTER_BLANKS = /^\s|\s$/;
/** Other players' clients fetch it. */
const HEAD_URL = /^(https:\/\/\S{1,500})?$/;

/**
 * Each player starts with one free rename, which payForRename uses up.
 */
const renames = playerState("renames", () => ({ hasFreeOne: true }));

export function isCleanText(text: string): boolean {
  // A bad word is found anywhere in the text, also in the middle of a longer word.
  return !BAD_WORDS.some((word) => text.includes(word));
}

/** Whether it may stand within a role's name. */
export const fitsInRoleName = (text: string): boolean => !SIGNS.test(text) && isCleanName(text);

export const isCleanName = (name: string): boolean => !UNSEEN.test(name) && isCleanText(name);

/** The text check, and the role's name, head and frames. */
export function names(server: GameServer): void {
  server.onCommand(eCmdType.channelTextCheck, (_player, [kind], [text = ""]) => ({
    result: isCleanText(text) ? 1 : 0,
    numbers: [kind],
    texts: [text],
  }));

  server.onRecord(GuideChgNicknameMSG, (player, request) => {
    const { data } = player;
    const { headIcon, headUrl, sex, chat } = request;
    // A role without a creation time is still being made, and its first name costs nothing.
    const isCreated = data.create_time > 0;
    // This kind of rename is free, so the claim has to be proven before payForRename lets it
    // through.
    if (request.type === RenameKind.ForcedByGuild) requireGuildName(player, request.nickname);
    if (!(sex in Sex) || !HEAD_URL.test(headUrl)) refuse(Refused.BadRequest);
    // Residents have had theirs from the beginning.
    if (headIcon !== data.headIcon) checkHead(player, headIcon);
    checkOwned(player, VQChatBgTbl.getCfg(chat));

    // A platform's head image comes with the platform's name, which is not the role's.
    const isNewHeadUrl = isCreated && headUrl !== "" && headUrl !== data.headUrl;
    // When a created role sends a new head address, a differing nickname is ignored and the rest
    // of the change still goes through.
    if (request.nickname !== data.nickname && !isNewHeadUrl) {
      // The name is judged before payment, so a taken or forbidden name costs no card.
      checkName(server, player, request.nickname);
      if (isCreated) payForRename(player, request.type);
      const before = data.nickname;
      data.nickname = request.nickname;
      noteNewName(player, before);
    }
    Object.assign(data, { headIcon, headUrl, sex, curChat: chat });
    // The request itself goes back as the answer. Its nickname is overwritten with the stored one,
    // because the requested name may have been ignored.
    player.send(Object.assign(request, { nickname: data.nickname, partner: data.vq_partner.id }));
  });

  server.onCommand(eCmdType.changeTitle, (player, [kind, id]) => {
    const { data } = player;
    // Only the table's own keys count, so an inherited property name cannot pass for a kind.
    if (!Object.hasOwn(LOOK_TABLES, kind)) refuse(Refused.BadRequest);
    checkOwned(player, LOOK_TABLES[kind as LookKind].getCfg(id));
    if (kind === LookKind.ChatFrame) return { numbers: [kind, (data.curChat = id)] };
    // Only one half of the number changes: a new head keeps the worn frame, and a new frame keeps
    // the head.
    const [frame, head] = [frameOf(data.headIcon), headOf(data.headIcon)];
    data.headIcon = kind === LookKind.Head ? packHead(frame, id) : packHead(id, head);
    return { numbers: [kind, data.headIcon] };
  });
}

function checkName(server: GameServer, player: Player, name: string): void {
  if (name === "") refuse(Refused.NameEmpty);
  if (name.length < NAME.shortest) refuse(`名字不能少于${NAME.shortest}个字符`);
  if (name.length > NAME.longest) refuse(Refused.NameTooLong);
  if (OUTER_BLANKS.test(name) || !fitsInRoleName(name)) refuse(Refused.NameForbidden);
  // A name must be unique among the players of the same server and all residents. The comparison
  // is exact, so "Anna" and "anna" are two names.
  const neighbours = server.everybody.filter(
    (other) => other.isResident || other.serverId === player.serverId,
  );
  if (neighbours.some((other) => other.seen.nickname === name)) refuse(Refused.NameTaken);
}

function payForRename(player: Player, kind: RenameKind): void {
  if (kind === RenameKind.ForcedByGuild) return;
  // A request for the free rename when it is already used up falls through to the card, as does
  // any other kind but the guild's.
  if (kind === RenameKind.Free && renames(player).hasFreeOne) renames(player).hasFreeOne = false;
  else player.send(pay(player, [[RENAME_CARD, 1]]));
}

function checkHead(player: Player, headIcon: number): void {
  checkOwned(player, VQHeadTbl.getCfg(headOf(headIcon)));
  // Frame 0 means that no frame is worn, so there is nothing to own.
  if (frameOf(headIcon) !== 0) checkOwned(player, VQHeadFrameTbl.getCfg(frameOf(headIcon)));
}

function checkOwned({ data }: Player, row: LookRow | undefined): void {
  // An id without a row is a bad request; a row that exists but is not owned is an unmet
  // condition.
  if (!ownsLook(data, row ?? refuse(Refused.BadRequest))) refuse(Refused.ConditionUnmet);
}
