/** The player's armies, as the screen over the guild map lists them. */
import type { SignKey } from "../../../../../art/things";
import { FakeSLGFixedGridCFGIdEm, unionSLGState } from "../../../../message/enums";
import type { GWTeamGroup, GWTeamRow } from "../../../../res/ui/VQGuildWorld";
import { signURL } from "../../../../res/ui/VQCommon";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { canRecall } from "../rules/armies";
import { type Army, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { doneAt, targetRow } from "../rules/targets";

const { marching, gohome, goMass, fighting, gathering, yijicaiji } = unionSLGState;

/**
 * The full Record makes the compiler demand a picture for each state added to the enum.
 */
const STATES: Record<unionSLGState, SignKey> = {
  [marching]: "boots",
  [gohome]: "camp",
  [goMass]: "hourglass",
  [fighting]: "attack",
  [gathering]: "bag",
  [yijicaiji]: "pickaxe",
};

export interface TeamRow {
  title: string;
  /**
   * In seconds of the server's clock, as timeLeft subtracts ServerTime.serverTime from it.
   */
  endTime: number;
  /**
   * With 0 a tap on the row does nothing.
   */
  point: number;
  /**
   * Missing for a mirage car, which then gets the mirage picture and no way to be recalled.
   */
  army?: Army;
}

export interface TeamGroup {
  title: string;
  showList: TeamRow[];
  /** `MIRAGE_QUEUE` or 1. */
  type: number;
}

const MIRAGE_QUEUE = 3;
const MOST_ROWS = 4;
const MOST_CARS = 3;

/**
 * Takes a snapshot of armies and cars; a group without rows is dropped, so the result is empty
 * when the player has neither.
 */
export function teamGroups(): TeamGroup[] {
  const armies = VQGuildSLGDataMgr.ins.getUnionSLGUserDataList();
  const marches = armies.map((army): TeamRow => ({
    title: targetRow({ type: army.type, cfgid: army.cfgID })?.name ?? "",
    ...{ endTime: doneAt(army), point: army.tagPoint, army },
  }));
  // All the cars share this one fixed point, so a tap on any of their rows asks the map for the
  // same place.
  const point = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Mirage);
  const cars = Object.values(DC.mirageData.carData)
    .filter(({ username }) => username === DC.selfVo.username)
    .map(({ endTime }): TeamRow => ({ title: "蜃楼的车", endTime, point }));
  return [
    { title: "我的队伍", showList: marches, type: 1 },
    { title: "蜃楼", showList: cars, type: MIRAGE_QUEUE },
  ].filter(({ showList }) => showList.length > 0);
}

/** `recall` asks whether an army is to come back. */
export function showTeamGroup(
  group: TeamGroup,
  cell: GWTeamGroup,
  recall: (army: Army) => void,
): void {
  cell.m_title.text = group.title;
  cell.m_img_head.setClick(() => onChangeTeamState(cell, group));
  cell.m_list.setData(group.showList, (row, line) => showRow(row, line, recall));
  // Whether the group is folded is kept in the cell's m_state, not in the group. Filling the cell
  // leaves that choice alone, but the height must be worked out again for the new number of rows.
  fold(cell, group);
}

/** Only what runs on. */
export function refreshTimes(cell: GWTeamGroup, { showList }: TeamGroup): void {
  // Cells and rows are paired by place, so this needs the same group that showTeamGroup put into
  // the cell; a cell without a row is skipped.
  cell.m_list.cells.forEach((line, at) => {
    if (showList[at]) line.m_time.text = timeLeft(showList[at]);
  });
}

function onChangeTeamState(cell: GWTeamGroup, group: TeamGroup): void {
  // Swaps 0, open, with 1, folded; fold must follow, since it reads the new index.
  cell.m_state.selectedIndex = 1 - cell.m_state.selectedIndex;
  fold(cell, group);
}

function fold(cell: GWTeamGroup, { showList, type }: TeamGroup): void {
  // Caps the height, not the data: six armies get the height of four rows, six cars that of three,
  // and two of either just two.
  const most = type === MIRAGE_QUEUE ? MOST_CARS : MOST_ROWS;
  const isFolded = cell.m_state.selectedIndex === 1;
  cell.m_list.resizeToFit(isFolded ? 0 : Math.min(showList.length, most));
  cell.m_list.visible = !isFolded;
}

function showRow(row: TeamRow, line: GWTeamRow, recall: (army: Army) => void): void {
  const { army } = row;
  line.m_icon.url = signURL(army ? STATES[army.state] : "mirage");
  line.m_name.text = row.title;
  line.m_time.text = timeLeft(row);
  // Decided only when the row is filled. refreshTimes leaves the button as it is, so a changed
  // army needs showTeamGroup again.
  line.m_btn_back.visible = army !== undefined && canRecall(army);
  line.m_btn_back.setClick(() => army && recall(army));
  line.setClick(() => {
    if (row.point) E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, row.point);
  });
}

/**
 * Held at zero, so a row whose time has passed never counts below it while it waits for a new
 * list.
 */
const timeLeft = ({ endTime }: TeamRow): string =>
  DateUtil.getShort_countdown(Math.max(0, endTime - ServerTime.serverTime));
