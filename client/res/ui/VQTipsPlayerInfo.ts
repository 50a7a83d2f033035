/*
 * Builds the player info window, from the head, name and power at the top down to the lineup, the
 * growth shortcuts and the action buttons. LineupSlot is repeated six times by Formation, which
 * sits in the window together with GuildLine. Texts start empty or as templates, and two
 * controllers choose what shows: m_state inside a slot, and m_isFriend for the window.
 */
import {
  column,
  component,
  controller,
  grid,
  holder,
  list,
  row,
  spacer,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  chosenName,
  heading,
  inset,
  lines,
  linkButton,
  note,
  onPaper,
  part,
  playerHead,
  QualitySign,
  roundButton,
  sectionTitle,
  sign,
  signURL,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQTipsPlayerInfo";

/**
 * The side padding of 12 leaves 292 - 24 = 268 for content, which is the title's maxWidth. Page
 * "empty" changes the ground and shows the vacant label, but hides nothing: m_spine, m_title,
 * m_quality and m_level have no binding to m_state, so a slot going from taken to empty needs them
 * cleared separately.
 */
export const LineupSlot = component(
  PACKAGE,
  "LineupSlot",
  column(
    { width: 292, height: 300, justify: "end", padding: [0, 12, 14, 12], opaque: true },
    {
      ground: part("row", { inset: 0 }).on("m_state", { empty: { state: "done" } }),
      m_spine: holder({ width: 240, height: 200, margin: [0, 0, 12, 0] }),
      m_title: note("", { ...chosenName, maxWidth: 268, align: "center" }),
      m_quality: QualitySign.with({ right: 14, top: 12 }),
      m_level: note("", { left: 20, top: 14, fontSize: 30 }),
      vacant: note("空位", { centerX: 0, centerY: 0, color: onPaper.done }).shownOn(
        "m_state",
        "empty",
      ),
      m_state: controller("taken", "empty"),
    },
  ),
  UIButton,
);
export type LineupSlot = UI<typeof LineupSlot>;

/**
 * Six slots in three columns make two rows: 3 × 292 + 2 × 24 = 924 wide and 2 × 300 + 16 = 616
 * high.
 */
const Formation = component(
  PACKAGE,
  "Formation",
  grid(
    { columns: 3, gap: 24, lineGap: 16 },
    {
      m_pos1: LineupSlot,
      m_pos2: LineupSlot,
      m_pos3: LineupSlot,
      m_pos4: LineupSlot,
      m_pos5: LineupSlot,
      m_pos6: LineupSlot,
    },
  ),
);

/**
 * A pressScale of 1 keeps the line at its full size while pressed.
 */
const GuildLine = component(
  PACKAGE,
  "GuildLine",
  row(
    { fillX: true, height: 72, gap: 12, opaque: true },
    {
      flag: sign("guild", 56),
      m_title: body("", { grow: 1 }),
      m_arrow: sign("right", 40, { color: onPaper.second }),
    },
  ),
  UIButton,
).with({ pressScale: 1 });

/**
 * The width of 292 matches a lineup slot. Three of these with the gap of 24 used in the actions
 * row also take 924, so they line up with Formation's columns; change both together.
 */
const social = (title: string, signKey: string) =>
  button(title, { kind: "plain", icon: signURL(signKey), size: "row", width: 292 });

/**
 * m_isFriend page 0 shows the add button and page 1 the delete button, so the foot holds one of
 * them between back and chat. m_id is a template that needs both level and id.
 */
export const UI_VQTipsPlayerInfoView = component(
  PACKAGE,
  "VQTipsPlayerInfoView",
  windowFrame(
    { title: "玩家信息", height: 1700, gap: 20, close: false },
    {
      who: inset(
        { gap: 24, padding: [28, 36, 16, 36], margin: [16, 0, 0, 0] },
        {
          top: row(
            { fillX: true, gap: 44 },
            {
              m_head: playerHead(168),
              words: lines(
                {
                  m_name: heading("", { fontSize: 48, maxHeight: 62 }),
                  m_id: note("等级 {level}    编号 {id}"),
                  power: row(
                    { gap: 10 },
                    {
                      sign: sign("power", 52),
                      m_power: heading("", { color: onPaper.warning }),
                      gap: spacer(),
                      m_btn_detail: linkButton("全部属性"),
                    },
                  ),
                },
                { gap: 6 },
              ),
            },
          ),
          m_guild: GuildLine,
        },
      ),
      lineup: sectionTitle("阵容"),
      m_group: Formation,
      growth: sectionTitle("养成"),
      m_jumpList: list(button("", { kind: "plain", size: "row", width: 216, icon: "" }), {
        layout: "row",
        gap: 20,
        scroll: false,
      }),
      rest: spacer(),
      actions: buttonRow(
        {
          m_btn_compare: social("比较", "podium"),
          m_btn_dog: social("看狗子", "dog"),
          m_btn_invite: social("邀请", "teamUp"),
        },
        { gap: 24 },
      ),
      foot: buttonRow(
        {
          m_btn_back: roundButton("back"),
          m_btn_add: button("加好友", { kind: "secondary", size: "pair" }).shownOn("m_isFriend", 0),
          m_btn_delete: button("删除好友", { kind: "danger", size: "pair" }).shownOn(
            "m_isFriend",
            1,
          ),
          m_btn_chat: button("私聊", { size: "pair" }),
        },
        { gap: 24, justify: "start" },
      ),
      m_isFriend: controller(2),
    },
  ),
);
export type UI_VQTipsPlayerInfoView = UI<typeof UI_VQTipsPlayerInfoView>;
