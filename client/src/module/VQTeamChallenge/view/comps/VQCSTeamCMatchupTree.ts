/*
 * Draws one area of the bracket as cards joined by links, and keeps it up to date by itself.
 * setData stores what is to be shown and picks the refresh method of the stage, which clears the
 * old children and lets addTree lay out the new ones. While the links are drawn, lineRender
 * collects the matches being fought in links and the starts of their last hours in nearTimes. From
 * these two lists setData then sets its timers: one counts down every second, the other redraws
 * when the next match comes into its last hour.
 */
import { timer } from "../../../../../../engine";
import {
  LinkItem,
  linkSize,
  MatchupTree,
  NodeItem,
  nodeSize,
} from "../../../../../res/ui/VQTeamChallenge";
import { headingOnDark, onDark } from "../../../../../res/ui/VQCommon";
import { SECONDS_PER_HOUR } from "../../../../utils/calendar";
import { DateUtil } from "../../../../utils/DateUitl";
import { ServerTime } from "../../../../utils/ServerTime";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import type { ChallengeTeam } from "../../ctrl/VQCSTeamCData";
import { fightEndTime, FINALS, seasonBegin, SECOND_STAGE } from "../../rules/season";
import {
  emptyTree,
  getMemberInfo,
  THIRD_PLACE,
  THIRD_PLACE_MATCH,
  type VQCSTeamCMatchNode,
  type VQCSTeamCMatchTree,
} from "../../VQCSTeamCUtils";
import { openPlayer } from "../openers";

const CONFIG = {
  INITIAL_X: 10,
  INITIAL_Y: 20,
  NODE_HEIGHT: nodeSize.height,
  /** Room for the replay's button between two cards. */
  MARGIN_Y: 28,
  MARGIN_X: linkSize.width,
  LINE_WIDTH: linkSize.line,
  TAG_OFFSET_Y: 80,
} as const;
/**
 * From the top of one card in the first column to the top of the next.
 */
const PITCH = CONFIG.NODE_HEIGHT + CONFIG.MARGIN_Y;
/** Of each stage; as many teams come out of it. */
const AREAS = [SECOND_STAGE, FINALS, 1];

/**
 * Written straight into m_status, so the numbers have to agree with the pages of that controller.
 */
enum LinkStatus {
  ToCome = 0,
  Fighting = 1,
  /**
   * Won, with a record that can be played back; Over is a win without one.
   */
  Recorded = 2,
  Over = 3,
}

interface Link {
  ui: LinkItem;
  endTime: number;
}

/** One area of the bracket: its teams at the left, whoever has won it at the right. */
export class VQCSTeamCMatchupTree extends MatchupTree.Base {
  /** Each with the time at which its match is decided. */
  links: Link[] = [];
  /** When the last hour of each match begins, in which its time is shown. */
  private nearTimes: number[] = [];
  /** -1 while nothing is counted down. */
  currOrder = -1;
  /** The player's own team, at the furthest place that it has reached in this area. */
  ownCard: NodeItem | undefined = undefined;

  /**
   * What setData was last given, kept so that redraw can repeat it without the caller.
   */
  private _stage = 0;
  private _areaIdx = 0;
  private _matchTree: VQCSTeamCMatchTree = emptyTree();

  setData(stage: number, areaIdx: number, matchTree: VQCSTeamCMatchTree): void {
    // Has to be done before drawing: itemRender reads _stage, lineRender reads _matchTree, and
    // both add to the fields that are emptied here.
    Object.assign(this, {
      _stage: stage,
      _areaIdx: areaIdx,
      _matchTree: matchTree,
      links: [],
      nearTimes: [],
      ownCard: undefined,
    });
    const draw = [this.refresh1, this.refresh2, this.refresh3][stage];
    // Taken out of the array the method has lost its object, so `this` is handed over again. A
    // stage other than 0, 1 or 2 finds no method and throws.
    draw.call(this, areaIdx, matchTree);
    const now = ServerTime.serverTime;
    this.currOrder = this.links.some(({ endTime }) => endTime > now) ? 0 : -1;
    this.updateUIBounds();
    // Every call works out the next redraw afresh, so the one still waiting has to go first.
    timer.clear(this, this.redraw);
    // With no time left to wait for, Math.min of nothing is Infinity and no timer is set.
    const next = Math.min(...this.nearTimes.filter((time) => time > now));
    // lineRender wants the time to be past nearTime, not equal to it, hence the extra second: 20
    // seconds ahead, the redraw comes after 21. The factor turns seconds into milliseconds.
    if (next < Infinity) timer.once((next - now + 1) * 1000, this, this.redraw);
    if (this.currOrder === 0) timer.loop(1000, this, this.update);
    else timer.clear(this, this.update);
    // Fills in the countdowns at once, not a second later.
    this.update();
  }

  refresh1(areaIdx: number, matchTree: VQCSTeamCMatchTree): void {
    this.removeChildren(true);
    const [first] = matchTree.ranks;
    if (areaIdx >= AREAS[0] || first === 0) return;
    const { INITIAL_X, INITIAL_Y } = CONFIG;
    this.addTree(first, SECOND_STAGE, areaIdx, matchTree, AREAS[0], INITIAL_X, INITIAL_Y, false);
  }

  refresh2(areaIdx: number, matchTree: VQCSTeamCMatchTree): void {
    this.removeChildren(true);
    const [first, reached] = matchTree.ranks;
    // ranks[1] falls as teams advance; while it is above SECOND_STAGE nobody has reached this
    // stage and the area stays empty.
    if (areaIdx >= AREAS[1] || first === 0 || reached > SECOND_STAGE) return;
    const { INITIAL_X, INITIAL_Y } = CONFIG;
    this.addTree(SECOND_STAGE, FINALS, areaIdx, matchTree, AREAS[1], INITIAL_X, INITIAL_Y, false);
  }

  refresh3(areaIdx: number, matchTree: VQCSTeamCMatchTree): void {
    this.removeChildren(true);
    const [first, reached] = matchTree.ranks;
    if (areaIdx >= AREAS[2] || first === 0 || reached > FINALS) return;
    const { INITIAL_X: x, INITIAL_Y: y, TAG_OFFSET_Y } = CONFIG;
    this.addTag("决赛", y);
    this.addTree(FINALS, 1, 0, matchTree, 1, x, y + TAG_OFFSET_Y, true);
    // Below the FINALS cards of the first column, with one TAG_OFFSET_Y for the heading above them
    // and one for the heading of this match.
    const third = y + 2 * TAG_OFFSET_Y + FINALS * PITCH;
    this.addTag("季军赛", third - TAG_OFFSET_Y);
    this.addTree(THIRD_PLACE_MATCH, THIRD_PLACE, 0, matchTree, 1, x, third, true);
  }

  /** Runs every second while a match is being fought. */
  readonly update = (): void => {
    if (this.currOrder === -1) return;
    const now = ServerTime.serverTime;
    const counting = this.links.filter(({ endTime }) => endTime > now);
    for (const { ui, endTime } of counting)
      ui.m_time.text = DateUtil.getMS_countdown(endTime - now);
    if (counting.length > 0) return;
    // The last countdown has run out. setData works out currOrder again and calls update once
    // more, which returns at once when no match is left to count, so the two do not go round in
    // circles.
    this.currOrder = -1;
    this.redraw();
  };

  private readonly redraw = (): void => this.setData(this._stage, this._areaIdx, this._matchTree);

  updateUIBounds(): void {
    const edges = this.children.map(({ x, y, width, height }) => [x + width, y + height]);
    // The 0 is for an empty area, where Math.max would otherwise give -Infinity.
    this.width = Math.max(0, ...edges.map(([right]) => right));
    this.height = Math.max(0, ...edges.map(([, bottom]) => bottom));
  }

  /** The slice of each level that leads to the area's winner. */
  addTree(
    from: number,
    to: number,
    areaIdx: number,
    { nodes }: VQCSTeamCMatchTree,
    areaNum: number,
    x: number,
    y: number,
    isShowWin: boolean,
  ): void {
    // The cards of one area in its first column. Were `from` 64 with 16 areas, this would be 4,
    // and the columns would hold 4, 2 and 1 cards at the levels 64, 32 and 16. `from` may be
    // negative, as level keeps its sign when halved, but count has to be positive.
    let count = Math.abs(from) / areaNum;
    for (let round = 0, level = from; count >= 1; round++, count /= 2, level /= 2) {
      for (let i = 0; i < count; i++) {
        // The index in the whole level: with 4 cards to an area, card 1 of area 2 is number 9.
        const at = areaIdx * count + i;
        const node = nodes[`${level}_${at}`];
        // The first column has nothing to its left and gets no links. A place that nobody has
        // reached still needs one, and lineRender has to know its rank and teamIdx, so placeOf
        // supplies them; the card itself gets undefined and says that it is open.
        if (round > 0) this.addTreeLine(round, i, node ?? placeOf(level, at), x, y);
        this.addTreeNode(round, i, node, x, y, isShowWin);
      }
      if (level === to) return;
    }
  }

  addTreeNode(
    round: number,
    i: number,
    node: VQCSTeamCMatchNode | undefined,
    offsetX: number,
    offsetY: number,
    isShowWin: boolean,
  ): NodeItem {
    const card = NodeItem.create();
    card.set({ x: this.getNodeX(round) + offsetX, y: this.getNodeY(round, i) + offsetY });
    this.addChild(card);
    this.itemRender(card, node, isShowWin);
    return card;
  }

  addTreeLine(
    round: number,
    i: number,
    node: VQCSTeamCMatchNode,
    offsetX: number,
    offsetY: number,
  ): void {
    // The middles of the two cards in the column before, 2i and 2i + 1, whose winner comes here.
    const [upper, lower] = [0, 1].map(
      (side) => this.getNodeY(round - 1, 2 * i + side) + CONFIG.NODE_HEIGHT / 2,
    );
    const link = LinkItem.create();
    // Fills the gap to the left of the card, and reaches half a line beyond both middles so that
    // its strokes are centred on them.
    link.set({
      x: this.getNodeX(round) + offsetX - CONFIG.MARGIN_X,
      y: offsetY + upper - CONFIG.LINE_WIDTH / 2,
      height: lower - upper + CONFIG.LINE_WIDTH,
    });
    this.addChild(link);
    this.lineRender(link, node);
  }

  getNodeX(round: number): number {
    return round * (nodeSize.width + CONFIG.MARGIN_X);
  }

  /** In the middle of the teams from which it comes. */
  getNodeY(round: number, i: number): number {
    // In round 1 card 0 spans the first-column cards 0 and 1, which puts it half a PITCH down; in
    // round 2 card 1 spans 4 to 7 and lies at 5.5 PITCH.
    const [start, end] = this.getChildStartEndY(round, i);
    return (start + end - CONFIG.NODE_HEIGHT) / 2;
  }

  getChildStartEndY(round: number, i: number): [start: number, end: number] {
    // The first-column cards that lead here: 2 ** round of them for each card.
    const [first, last] = [i * 2 ** round, (i + 1) * 2 ** round - 1];
    return [first * PITCH, last * PITCH + CONFIG.NODE_HEIGHT];
  }

  getTeamUnitCount(team: ChallengeTeam | undefined): number {
    if (!team) return 0;
    // A 0 in pos is a place without a unit and does not count.
    return [...getMemberInfo(team).users.values()].reduce(
      (sum, { pos }) => sum + pos.filter((unit) => unit !== 0).length,
      0,
    );
  }

  private itemRender(
    card: NodeItem,
    node: VQCSTeamCMatchNode | undefined,
    isShowWin: boolean,
  ): void {
    const { teamMap, myTeamGUID } = VQCSTeamCCtrl.data;
    const team = node && teamMap.get(node.teamGUID);
    // A node whose team is not loaded yet is on its way; without a node the place itself is still
    // open.
    card.m_name.text = team ? team.teamLeader.nickname : node ? "在路上" : "待定";
    card.m_head.clear();
    card.m_head.m_c2.selectedIndex = Number(team === undefined);
    const isOwn = node !== undefined && node.teamGUID === myTeamGUID;
    card.m_own.selectedIndex = Number(isOwn);
    // addTree goes from the first column to the last, so a later card of the same team replaces
    // the earlier one and the furthest remains.
    if (isOwn) this.ownCard = card;
    if (team) {
      const { username, headIcon, cLv, sex } = team.teamLeader;
      card.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
      card.m_head.setClick(() => openPlayer(username));
    } else card.m_head.setClick(null);
    // Whoever has won the area stands as its winner, however he fares in the next stage.
    const isWinner = node?.rank === AREAS[this._stage];
    // Where the winner of this team's match stands; undefined until that is known.
    const next = isWinner ? undefined : node && this._matchTree.nodes[resultKey(node)];
    const all = this.getTeamUnitCount(team);
    // After a match the units left are set against all of them, before it just the number fielded.
    card.m_units.text = team ? (next ? `剩${node?.alive ?? 0}/${all}` : `上阵${all}`) : "";
    card.m_units.visible = team !== undefined;
    const hasWon = next?.teamGUID === node?.teamGUID;
    // 0 shows no mark, 1 a win and 2 a defeat. Without isShowWin a winner gets 0 as well, so that
    // just the losers are marked.
    card.m_result.selectedIndex = next ? (hasWon ? Number(isShowWin) : 2) : 0;
  }

  /** `node` is where the winner goes. */
  private lineRender(link: LinkItem, node: VQCSTeamCMatchNode): void {
    const { nodes, ranks } = this._matchTree;
    const entry = VQCSTeamCCtrl.getMySvrData();
    // The two teams that meet stand at twice the rank: for 16_3 they are 32_6 and 32_7.
    const [left, right] = [0, 1].map(
      (side) => nodes[`${node.rank * 2}_${node.teamIdx * 2 + side}`],
    );
    // Whoever waits for the other winner is known by the match that has brought him here.
    const match = left && right && entry?.matchData[left.round]?.[left.matchIdx];
    // The row that the left team points to may still be its match of the round before. It counts
    // when it names both teams, left one first; otherwise winner and record stay empty.
    const isTheirs = match?.[0] === left?.teamGUID && match?.[1] === right?.teamGUID;
    const [, , winner = "", record = ""] = (isTheirs && match) || [];
    const begun = seasonBegin(entry?.stateStartTime ?? 0);
    const endTime = fightEndTime(begun, ranks[0], node.rank, node.teamIdx);
    const nearTime = endTime - SECONDS_PER_HOUR;
    const isNear = ServerTime.serverTime > nearTime;
    // Every undecided match with both teams known is noted, also those whose last hour has begun;
    // setData leaves out the times already past.
    if (left && right && !winner) this.nearTimes.push(nearTime);
    // For a match that ends at 20:00 this holds from just after 19:00 until 20:00, as long as no
    // winner is known.
    const isFighting = left && right && !winner && isNear && endTime > ServerTime.serverTime;
    let status = LinkStatus.ToCome;
    if (isFighting) status = LinkStatus.Fighting;
    else if (winner) status = record ? LinkStatus.Recorded : LinkStatus.Over;
    link.m_status.selectedIndex = status;
    if (isFighting) this.links.push({ ui: link, endTime });
    link.m_btn_playback.setClick(() => VQCSTeamCCtrl.rPlayback(record));
  }

  private addTag(title: string, y: number): void {
    const tag = headingOnDark(title, { x: CONFIG.INITIAL_X, y, color: onDark.value }).create();
    this.addChild(tag);
  }
}

// Runs on import. The match page imports this module for its effect alone and then calls setData
// on the tree in its panel.
MatchupTree.bind(VQCSTeamCMatchupTree);

const placeOf = (rank: number, teamIdx: number): VQCSTeamCMatchNode => ({
  ...{ rank, teamIdx, matchIdx: 0, round: 0, alive: 0 },
  teamGUID: "",
});

/** The place for which a team fights. */
const resultKey = ({ rank, teamIdx }: VQCSTeamCMatchNode): string =>
  `${rank / 2}_${Math.floor(teamIdx / 2)}`;
