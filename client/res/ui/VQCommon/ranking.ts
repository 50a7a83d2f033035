import { measures, onPaper, qualities } from "../../../../art/parts";
import {
  type BoxOptions,
  column,
  type Component,
  controller,
  type Fields,
  group,
  list,
  type Members,
  row,
  stack,
  type UI,
} from "../../../../engine";
import type { VQRankList } from "../../../src/module/kit/VQRankList";
import { within } from "./buttons";
import { countedRows } from "./frames";
import { emptyList, ground, lines, listRow, separator } from "./panels";
import { icon, part, traitsOf, widget } from "./parts";
import { rewardList } from "./RewardList";
import { heading, note, styled } from "./texts";
import { playerHead } from "./VQHead";

export interface RankListOptions extends BoxOptions {
  /** The headings over the names, "玩家" unless told, and over what is ranked. */
  nameTitle?: string;
  scoreTitle?: string;
  /** For a window with a `minHeight`: its rows add to the height. */
  counted?: boolean;
  /** While nobody is ranked. */
  empty?: [title: string, hint: string];
}

type None = Record<never, never>;

const PLACE_WIDTH = 112;
const HEAD = 108;
const GAP = 20;
const PADDING = [0, 32, 0, 24] as const;

const medalOf = (value: number) => {
  const { content, style } = traitsOf("rankMedal", { value });
  return stack({
    medal: part("rankMedal", { value }),
    number: styled(style)(String(value), within(content)),
  }).shownOn("m_place", value);
};

/** A place as a medal on the pages 1 to 3 of `m_place`, and as the text `m_rank` on page 0. A box. */
export const rankPlace = (options?: BoxOptions) =>
  stack(
    { width: PLACE_WIDTH, height: 112, touchable: false, ...options },
    {
      gold: medalOf(1),
      silver: medalOf(2),
      bronze: medalOf(3),
      m_rank: heading("", {
        fillX: true,
        align: "center",
        fontSize: 46,
        minFontSize: 0,
        color: onPaper.second,
      }).shownOn("m_place", 0),
      m_place: controller(4),
    },
  );

const rankRow = <D extends Members>(extra: D) =>
  widget(
    "RankRow",
    listRow(
      { fillX: true, width: undefined, height: measures.rows.middle, gap: GAP, padding: PADDING },
      {
        place: rankPlace(),
        // An adorned frame is wider than the head.
        m_head: playerHead(HEAD).with({ margin: [0, 2, 8, 6] }),
        /** In place of the head, for what is no player. */
        m_picture: group(
          { width: HEAD, height: HEAD, visible: false },
          {
            m_icon: icon("", HEAD),
            m_sign: icon("", HEAD * 0.48, { x: HEAD * 0.26, y: HEAD * 0.17 }),
          },
        ),
        words: lines({
          m_name: heading("", { wrap: true, maxHeight: 84 }),
          m_detail: note("", { maxHeight: 42 }),
        }),
        // Two and the edge of a third: the name needs its place.
        m_rewards: rewardList({ side: 96, maxWidth: 248, visible: false }),
        m_extra: row({ gap: 12, visible: Object.keys(extra).length > 0 }, extra),
        // Last, so that all scores stand below one another and their heading; the rewards, too, up to four digits.
        m_score: heading("", {
          ...{ minWidth: 96, maxWidth: 280 },
          ...{ align: "right", color: qualities[5].onPaper },
        }),
      },
    ),
  );

export type RankRow = UI<ReturnType<typeof rankRow<None>>>;

function declareRanks<D extends Members>(
  {
    nameTitle = "玩家",
    scoreTitle = "",
    counted = false,
    empty = ["还没有人上榜", "第一名正等着你"],
    ...box
  }: RankListOptions,
  extra: D,
) {
  const own = rankRow(extra) as unknown as ReturnType<typeof rankRow<None>>;
  return widget(
    "RankList",
    column(
      { fillX: true, grow: box.height ? undefined : 1, gap: 12, ...box },
      {
        headings: ground(
          "inset",
          { layout: "row", fillX: true, height: 64, gap: GAP, padding: PADDING },
          {
            place: note("排名", { width: PLACE_WIDTH, align: "center" }),
            m_nameTitle: note(nameTitle, { grow: 1, margin: [0, 0, 0, HEAD + 8 + GAP] }),
            m_scoreTitle: note(scoreTitle),
          },
        ),
        middle: stack(
          { fillX: true, grow: 1 },
          {
            m_list: list(rankRow(extra), {
              ...(counted ? countedRows : { inset: -6, padding: 6, gap: 14 }),
              virtual: true,
            }),
            m_empty: emptyList(...empty, { visible: false }),
          },
        ),
        m_foot: column(
          { fillX: true, gap: 12 },
          { line: separator(), m_own: own.with({ visible: false, keepRoom: true }) },
        ),
      },
    ),
  );
}

export const UI_RankList = declareRanks<None>({}, {});

/** Takes the rest of its column. `extra` are further members of each row, before its score. */
export const rankList = <D extends Members = None>(
  options: RankListOptions = {},
  extra = {} as D,
) => declareRanks<Members>(options, extra) as unknown as Component<VQRankList<Fields<D>>>;
