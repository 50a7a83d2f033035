import { timer } from "../../../../engine";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import type { BaseUserData } from "../../../message/game/BaseUserData";
import type { OneRankInfo } from "../../../message/game/OneRankInfo";
import type { Ranking } from "../../../message/game/RankMsg";
import { type Pairs, type RankRow, UI_RankList } from "../../../res/ui/VQCommon";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { StringUtils } from "../../utils/StringUtils";
import { opensCard } from "../VQOtherPlayer/playerHead";

/** What a row may tell of its player, as the records of rankings do. */
export type RankedPlayer = Partial<
  Pick<BaseUserData, "username" | "nickname" | "headIcon" | "sex" | "cLv" | "fName">
>;

/** What stands in a row beside its player, or in place of him. */
export interface RankLine {
  /** From 1; 0 or less is "未上榜". A row's place in the list unless told. */
  rank?: number;
  /** A number is shortened: "86.4万". */
  score?: number | string;
  /** His nickname and the name of his guild, unless told. */
  name?: string;
  detail?: string;
  /** A picture in place of the head, as of a pet; or a guild's flag and the sign on it. */
  icon?: string | readonly [flag: string, sign: string];
  rewards?: Pairs;
  /** Lights the row up; unless told, when it has the player's user name. */
  isOwn?: boolean;
}

export interface RankOptions<Row, Cell> {
  /** The row at the foot, on top of what the own row of the list says; `false` leaves it out. */
  own?: RankLine | false;
  /** In place of opening the player's card. */
  onTap?: (row: Row, index: number) => unknown;
  /** Fills the further members of a row of the list; those of `m_own` are its view's. */
  each?: (row: Row, cell: Cell, index: number) => unknown;
}

/** The page of `m_place` on which `m_rank` tells the place; the pages after it show the medals. */
export const NO_MEDAL = 0;
const MEDALS = 3;
const UNRANKED = "未上榜";
/** Of a reward's cell; a row has the width of two large ones. */
const REWARD_SIDE = 96;
const SIDE_OF_THREE = 68;

/** Every `rankList()` of a package is one. */
export class VQRankList<Extra = unknown> extends UI_RankList.Base {
  declare readonly m_own: RankRow & Extra;

  /** `rows` are in the order of their ranks; `lineOf` tells what is ranked. */
  show<Row extends object>(
    rows: readonly (Row & RankedPlayer)[],
    lineOf: (row: Row, index: number) => RankLine,
    { own = {}, onTap, each }: RankOptions<Row, RankRow & Extra> = {},
  ): void {
    const self = DC.selfVo;
    const lines = rows.map((row, index) => ({
      rank: index + 1,
      isOwn: row.username === self.username,
      ...lineOf(row, index),
    }));
    this.m_list.setData(rows, (row, cell, index) => {
      const line = lines[index];
      drawRow(cell, row, line);
      if (onTap) cell.setClick(() => onTap(row, index));
      else opensCard(cell, row.username, row.fName);
      each?.(row, cell as RankRow & Extra, index);
    });

    this.m_foot.visible = own !== false;
    const listed = lines.findIndex(({ isOwn }) => isOwn);
    if (own !== false) {
      // His own record holds no guild. Where the others' rows tell theirs, his does too.
      const fName = rows.some((row) => row.fName) ? game.VQGuildMgr?.ins.selfGuildInfo?.fName : "";
      const { username, nickname, headIcon, sex, cLv } = self;
      const player = rows[listed] ?? { username, nickname, headIcon, sex, cLv, fName };
      drawRow(this.m_own, player, { ...lines[listed], ...own, isOwn: true });
      opensCard(this.m_own, self.username);
    }
    this.showOwn(rows.length > 0 || (own !== false && Boolean(own.rank)));
    this.m_empty.visible = rows.length === 0;
  }

  /** One ranking of the server's general answer. `format` writes a score, such as "第12层". */
  showRanking(
    { rows, place, score }: Ranking,
    format: (score: number) => number | string = Number,
    options?: RankOptions<OneRankInfo, RankRow & Extra>,
  ): void {
    const own = { rank: place + 1, score: format(score) };
    this.show(rows, ({ value1 }) => ({ score: format(value1) }), { own, ...options });
  }

  /** Views draw once before the server has answered: then his place is as unknown as the others'. */
  private showOwn(isKnown: boolean): void {
    const { m_empty, m_own } = this;
    if (isKnown || !m_empty.visible) m_own.visible = isKnown;
    if (!isKnown) timer.frameLoop(1, this, this.awaitAnswers);
  }

  private awaitAnswers(): void {
    if (!this.m_own.visible && !GameSocketManager.ins.hasAllAnswers()) return;
    timer.clear(this, this.awaitAnswers);
    this.m_own.visible = true;
  }
}

/** For any cell with a `rankPlace()`. */
export function showRank(place: Pick<RankRow, "m_place" | "m_rank">, rank: number): void {
  place.m_place.selectedIndex = rank > 0 && rank <= MEDALS ? rank : NO_MEDAL;
  place.m_rank.text = rank > 0 ? String(rank) : UNRANKED;
}

function drawRow(cell: RankRow, player: RankedPlayer, line: RankLine): void {
  const { rank = 0, score = "", name = player.nickname, detail = player.fName, icon } = line;
  showRank(cell, rank);
  cell.m_rowBg.state = line.isOwn ? "selected" : "normal";
  cell.m_head.visible = icon === undefined;
  if (icon === undefined)
    cell.m_head.setOtherHead(player.headIcon ?? 0, player.cLv, 0, 0, player.sex);
  const [picture = "", sign = ""] = typeof icon === "string" ? [icon] : (icon ?? []);
  cell.m_picture.visible = picture !== "";
  cell.m_icon.icon = picture;
  cell.m_sign.icon = sign;
  cell.m_name.text = name ?? "";
  cell.m_detail.set({ text: detail ?? "", visible: Boolean(detail) });
  cell.m_score.text = typeof score === "number" ? StringUtils.convertNum(score) : score;
  cell.m_rewards.visible = Boolean(line.rewards?.length);
  const side = (line.rewards?.length ?? 0) > 2 ? SIDE_OF_THREE : REWARD_SIDE;
  cell.m_rewards.show(line.rewards, { each: (reward) => (reward.side = side) });
}

UI_RankList.bind(VQRankList);
