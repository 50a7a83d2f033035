/** What the screens of the challenge ask of the season and of a team. */
import { type DisplayNode, UIObject } from "../../../../engine";
import type { eTeamChallengeStatus } from "../../../message/enums";
import { membersByUsername } from "../../../message/vq/teamData";
import type { HeroItem } from "../../../res/ui/VQTeamChallenge";
import { VQTeamChallengeTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showPlayer } from "../../utils/VQViewUtils";
import type { PlayerLook } from "../../utils/VQViewUtils/players";
import { VQCSTeamCCtrl } from "./ctrl/VQCSTeamCCtrl";
import type { ChallengeTeam, ChallengeUser } from "./ctrl/VQCSTeamCData";
import {
  getFinalStage,
  getFinalStageNodeName,
  getMatchNum,
  type MatchData,
  type VQCSTeamCMatchTree,
} from "./rules/bracket";
import { findTeamIndex } from "./rules/ranking";
import { FINALS, SECOND_STAGE, TeamChallengeStatus } from "./rules/season";

export * from "./rules/bracket";
export * from "./rules/ranking";
export { TeamChallengeStatus } from "./rules/season";

const FIGURE_SCALE = 0.75;

const STAGE_NAMES = [
  "未开始",
  "报名阶段",
  "匹配阶段",
  "备战阶段",
  "初赛阶段",
  "复赛阶段",
  "1/4竞猜",
  "1/4决赛",
  "2/4竞猜",
  "2/4决赛",
  "季军竞猜",
  "季军赛",
  "冠军竞猜",
  "冠军赛",
  "结算阶段",
  "结束",
];

export const getClientStageName = (status: TeamChallengeStatus): string =>
  STAGE_NAMES[status] ?? "";

/** The preliminaries, the second stage or the finals: as far as the season has come there. */
export function getHighStage(svrId: string): 0 | 1 | 2 {
  const status = VQCSTeamCCtrl.data.svrMap.get(svrId)?.status ?? 0;
  if (status <= TeamChallengeStatus.PreMatch) return 0;
  return status <= TeamChallengeStatus.PostMatch ? 1 : 2;
}

/** Whether the team stands at the left in the match of the finals to which the status belongs. */
export function checkTeamIsLeft(teamGUID: string, status: eTeamChallengeStatus): boolean {
  const [left] = getFinalStageNodeName(Math.max(getFinalStage(status), 0)) ?? [];
  const nodes = VQCSTeamCCtrl.getMySvrData()?.matchTree.nodes;
  return left !== undefined && nodes?.[left]?.teamGUID === teamGUID;
}

/** How many rounds there are down to the first level that the tables name. */
function getPreMatchNum(matchData: MatchData): number {
  const first = VQTeamChallengeTbl.getCfg()?.first_round_challenge ?? SECOND_STAGE;
  return getMatchNum((matchData[0]?.length ?? 0) * 2, first);
}

/** The round whose winners form a level, or -1. */
export function getRankPos(rank: number): number {
  if (rank <= 0) return -1;
  const first = VQTeamChallengeTbl.getCfg()?.first_round_challenge ?? SECOND_STAGE;
  const rounds = getPreMatchNum(VQCSTeamCCtrl.getMySvrData()?.matchData ?? []);
  if (rank <= first) return getMatchNum(first, rank) + rounds - 1;
  const above = getMatchNum(rank, first);
  return above < rounds ? rounds - above - 1 : rounds - 1;
}

/** The area of a stage in which the team fights, or -1. */
export function locationAreaIdx(
  teamGUID: string,
  stage: number,
  matchTree: VQCSTeamCMatchTree,
): number {
  const [first, reached] = matchTree.ranks;
  const areaOf = (level: number, size: number) => {
    const at = findTeamIndex(teamGUID, level, matchTree);
    return at < 0 || size < 1 ? -1 : Math.floor(at / size);
  };
  if (stage === 0 && first > 0) return areaOf(first, Math.floor(first / SECOND_STAGE));
  if (stage === 1 && reached > 0 && reached <= SECOND_STAGE)
    return areaOf(SECOND_STAGE, SECOND_STAGE / FINALS);
  return stage === 2 ? areaOf(FINALS, FINALS) : -1;
}

export interface TeamMembers {
  leaderUname: string;
  users: Map<string, ChallengeUser>;
  /** In the order of the groups. */
  pos: string[];
}

export function getMemberInfo(teamInfo: ChallengeTeam): TeamMembers {
  const { teamLeader, pos } = teamInfo;
  return { leaderUname: teamLeader.username, users: membersByUsername(teamInfo), pos };
}

export const teamTitle = ({ teamLeader }: ChallengeTeam): string => `${teamLeader.nickname}的队伍`;

export const teamPower = ({ teamLeader, teamMembers }: ChallengeTeam): string =>
  StringUtils.convertNum(
    [teamLeader, ...teamMembers].reduce((sum, { combatPower }) => sum + combatPower, 0),
  );

/** A challenge user's `job` and `jobW` are the clothes and the weapon that he wears. */
export const lookOf = ({ username, sex, job, jobW, skinWing }: ChallengeUser): PlayerLook => ({
  username,
  sex,
  skinCloth: job,
  skinWeapon: jobW,
  skinWing,
});

export async function heroSpineRender(
  user: ChallengeUser,
  spineCon: DisplayNode,
  side = "a",
  scale = FIGURE_SCALE,
): Promise<void> {
  if (spineCon instanceof UIObject && spineCon.isDisposed) return;
  const [hero, wing] = await showPlayer(spineCon, lookOf(user), scale);
  hero?.play(`idle2_${side}`, true);
  if (wing) wing.zOrder = 1;
}

/** An empty place keeps its last words, which nobody sees. */
export async function heroItemRender(
  user: ChallengeUser | undefined,
  item: HeroItem,
): Promise<void> {
  item.m_state.selectedIndex = Number(user !== undefined);
  item.m_figure.visible = user !== undefined;
  if (!user) return;
  // Whoever stands there already goes on breathing.
  const figure = [user.username, user.job, user.jobW, user.skinWing].join(" ");
  if (item.data !== figure) {
    item.data = figure;
    await heroSpineRender(user, item.m_figure);
  }
  // Somebody else may have taken his place meanwhile.
  if (item.isDisposed || item.data !== figure) return;
  item.m_name.text = user.nickname;
  item.m_power.text = StringUtils.convertNum(user.combatPower);
}

/** The leader first. */
export function hero3Render(team: ChallengeTeam | undefined, items: readonly HeroItem[]): void {
  const users = team ? [team.teamLeader, ...team.teamMembers] : [];
  items.forEach((item, at) => void heroItemRender(users[at], item));
}
