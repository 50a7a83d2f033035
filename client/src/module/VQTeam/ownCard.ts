import { eTeambattleType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQExploreSideEventTeamFightTbl } from "../../tbl";
import { type Goal, goalKey, type Prize, prizesOf } from "../VQTeamFight/rules";
import { VQTeamCtrl } from "./VQTeamCtrl";

const { elementLord, mainLevel, subTeam } = eTeambattleType;
/** What costs no ticket pays once a day. */
const FREE = [elementLord, mainLevel, subTeam];

export interface OwnCard {
  prizes: Prize[];
  /** He has had it today: the next one is empty. */
  isPaid: boolean;
}

/** What the player himself would find on his card, if his team won there now. */
export function ownCard(goal: Goal): OwnCard {
  const isOwn = opensForHim(goal);
  const hasPaid =
    FREE.includes(goal.type) &&
    !VQTeamCtrl.eleLordHistoryIsExpired() &&
    VQTeamCtrl.data.paidToday.includes(goalKey(goal));
  return { prizes: prizesOf(goal, isOwn), isPaid: hasPaid && !isOwn };
}

/** The gate is still closed to him, or the side line is one of his. */
function opensForHim({ type, mainland }: Goal): boolean {
  if (type === mainLevel) return !VQTeamCtrl.data.passedGates.includes(mainland);
  const line = type === subTeam && VQExploreSideEventTeamFightTbl.getCfg(mainland)?.sideId;
  return DC.selfVo.exploreMapUserData.exploreMapList.some(({ subLineArr }) =>
    subLineArr.some(({ subLineId }) => subLineId === line),
  );
}
