/** What a guild allows whom. The server judges by it, and the screens show it. */
import { eUnionJob, eUnionLog } from "../../../message/enums";
import type { unionLog } from "../../../message/vq/unionData";
import { VQGuildLevelTbl, VQGuildNameTbl, VQGuildSettingTbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { shownLength } from "../../utils/shownLength";

const { president, VPresident, elder, member } = eUnionJob;

/** A feature adds a line here and in `rights`, and asks `requireRight` on the server. */
export enum GuildRight {
  Dissolve,
  Identity,
  Appoint,
  Notice,
  Conditions,
  Applications,
  Remove,
  Mute,
  Works,
}

/** The lowest position that has each right. */
export const rights: Record<GuildRight, { title: string; lowest: eUnionJob }> = {
  [GuildRight.Dissolve]: { title: "解散、转让探宝团", lowest: president },
  [GuildRight.Identity]: { title: "更改团名、团旗、冠名", lowest: president },
  [GuildRight.Appoint]: { title: "任命职位", lowest: president },
  [GuildRight.Notice]: { title: "更改公告和宣言", lowest: VPresident },
  [GuildRight.Conditions]: { title: "设置加入条件", lowest: VPresident },
  [GuildRight.Applications]: { title: "处理入团申请", lowest: VPresident },
  [GuildRight.Remove]: { title: "请离比自己职位低的人", lowest: VPresident },
  [GuildRight.Works]: { title: "决定科技、活动和时间", lowest: VPresident },
  [GuildRight.Mute]: { title: "禁言比自己职位低的人", lowest: elder },
};

/** The highest position first. */
export const POSITIONS = [president, VPresident, elder, member] as const;

export function hasRight(position: eUnionJob | undefined, right: GuildRight): boolean {
  return position !== undefined && position <= rights[right].lowest;
}

export const outranks = (one: eUnionJob, other: eUnionJob): boolean => one < other;

/** As `shownLength` counts: a Chinese character has two. */
export const LONGEST = { name: 12, declaration: 100, notice: 200, namePrefix: 6 };
/** A text that clears a field of the guild. An empty one leaves it as it is. */
export const CLEARED = "$";
export const LOGO_PARTS = 7;
export const FLAG_STEP = 10_000;

export const APPLICATION_SECONDS = SECONDS_PER_DAY;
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
