/** A guild's texts, times, names and tiers. The server judges by them, and the screens show them. */
import { eUnionLog } from "../../../../message/enums";
import type { unionLog } from "../../../../message/vq/unionData";
import { VQGuildLevelTbl, VQGuildNameTbl, VQGuildSettingTbl } from "../../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../utils/calendar";
import { shownLength } from "../../../utils/shownLength";

/** Which these are, the server alone knows. */
export const BAD_WORDS = "里面有不能用的字";

/** As `shownLength` counts: a Chinese character has two. */
export const LONGEST = { name: 12, declaration: 100, notice: 200, namePrefix: 6 };
/** A text that clears a field of the guild. An empty one leaves it as it is. */
export const CLEARED = "$";
export const LOGO_PARTS = 7;
export const FLAG_STEP = 10_000;

export const APPLICATION_SECONDS = SECONDS_PER_DAY;
/** The mail with a member's share of the guild's new level. */
export const LEVEL_UP_MAIL = 6;
export const WAIT_AFTER_QUITTING = SECONDS_PER_HOUR;
export const MUTE_SECONDS = SECONDS_PER_DAY;
/** His place can be asked for once the leader has been away for so long. */
export const LEADER_AWAY_SECONDS = 3 * SECONDS_PER_DAY;

export const isFlag = (logo: number): boolean => {
  const [flag, sign] = [Math.floor(logo / FLAG_STEP), logo % FLAG_STEP];
  return flag >= 1 && flag <= LOGO_PARTS && sign >= 1 && sign <= LOGO_PARTS;
};

export const fits = (text: string, longest: number): boolean => shownLength(text) <= longest;

export const membersAt = (level: number): number => VQGuildLevelTbl.getCfg(level)?.membercount ?? 0;

/** The contest for a leader's place lasts so long. */
export const impeachmentSeconds = (): number =>
  (VQGuildSettingTbl.deputyleadergap ?? 0) * SECONDS_PER_HOUR;

/** `seenAt` is `Infinity` while the leader is there. */
export function whyNoImpeachment(
  impeacher: string,
  seenAt: number,
  now: number,
): string | undefined {
  if (impeacher) return "已经有人申请了";
  return now - seenAt < LEADER_AWAY_SECONDS ? "团长三天没露面，才能申请代理" : undefined;
}

/** The tier that so many bearers of the guild's name are in or on the way to. */
export function sameNameTier(bearers: number): VQGuildNameTbl | undefined {
  const tiers = VQGuildNameTbl.getAllCfg();
  return tiers.find(({ need }) => need >= bearers) ?? tiers.at(-1);
}

/** The highest tier whose number of bearers is there. */
export function reachedTier(bearers: number): VQGuildNameTbl | undefined {
  return VQGuildNameTbl.getAllCfg().findLast(({ need }) => need <= bearers);
}

/** The next tier to claim, reached or not. */
export function nextSameNameReward(claimed: number): VQGuildNameTbl | undefined {
  return VQGuildNameTbl.getAllCfg().find(({ id }) => id > claimed);
}

export const bearsName = (nickname: string, prefix: string): boolean =>
  prefix !== "" && nickname.startsWith(prefix);

/** Why he cannot put his guild's name before his own. */
export function whyNoNewName(nickname: string, prefix: string): string | undefined {
  if (prefix === "") return "还没定下冠名";
  return bearsName(nickname, prefix) ? "已经冠着团名了" : undefined;
}

/** Why the reward for `need` bearers of the guild's name has to wait. */
export function whyNoSameNameReward(
  bears: boolean,
  bearers: number,
  need: number,
): string | undefined {
  if (!bears) return "先冠上团名再来领";
  return bearers < need ? `满${need}人冠名就能领` : undefined;
}

/** His name without one that the guild has shared before, as its log tells. */
export function ownName(nickname: string, log: readonly Pick<unionLog, "type" | "str">[]): string {
  let name = nickname;
  for (const { type, str } of log.toReversed()) {
    // Blanks within a name stand there as ones that part no words.
    const [taken, before] = str.split(" ").map((word) => word.replaceAll("\u00A0", " "));
    if (type !== eUnionLog.sameName || taken !== name) continue;
    if (nickname.endsWith(before)) return before;
    name = before;
  }
  return nickname;
}
