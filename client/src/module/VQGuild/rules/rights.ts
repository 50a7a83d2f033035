/** What a member's position allows him. */
import { eUnionJob } from "../../../../message/enums";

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
