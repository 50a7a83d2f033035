/** The editor of treasure-dig maps. For designers: it is fetched when the testers' overlay opens it. */
import { column, component, row, shape, type UI } from "../../../engine";
import {
  body,
  button,
  inputField,
  noteOnDark,
  pageTitle,
  part,
  roundButton,
  screen,
  toggle,
} from "./VQCommon";
import { DigMap, MAP } from "./VQWaBao";

/** The whole map fits the screen's width. */
const ZOOM = 1080 / MAP.width;

/**
 * The default of 150 suits the four offset boxes; the other callers pass a width so that their row
 * stays inside the tools. The load row takes 230 + 230 + 190 + 230 plus three gaps of 16, which is
 * 928, out of the 952 left once 1080 loses 30 and 34 on each side.
 */
const small = (hint: string, width = 150) => inputField({ hint, width });

/**
 * The heights are set by hand: the map starts at 200 and the hint at 796, so the zoomed map has
 * 596 to itself, and the tools run from 840 down to 30 above the bottom. The paper comes first so
 * that it lies behind the rows. m_copy is an input field, not a button, although its hint asks for
 * a tap.
 */
export const UI_VQWaBaoEditorView = component(
  "VQWaBaoEditor",
  "VQWaBaoEditorView",
  screen({
    night: shape("#173848", { inset: 0, bleed: true }),
    m_btn_back: roundButton("back", 96, { left: 24, top: 76 }),
    title: pageTitle("挖宝地图", { left: 150, top: 84, touchable: false }),
    m_field: DigMap.with({ centerX: 0, top: 200, zoom: ZOOM }),
    tools: column(
      { left: 30, right: 30, top: 840, bottom: 30, padding: [30, 34], gap: 20, align: "start" },
      {
        paper: part("inset", { inset: 0 }),
        load: row(
          { gap: 16 },
          {
            m_mapId: small("地图编号", 230),
            m_btn_load: button("载入地图", { kind: "secondary", width: 230, height: 96 }),
            m_id: small("新编号", 190),
            m_btn_create: button("新建格子", { width: 230, height: 96 }),
          },
        ),
        chosen: row(
          { gap: 16 },
          {
            m_idM: small("选中编号", 230),
            words: body("气泡"),
            m_bubble: toggle(),
            m_btn_apply: button("应用", { width: 190, height: 96 }),
            m_btn_destroy: button("删除格子", { kind: "danger", width: 230, height: 96 }),
          },
        ),
        offsets: row(
          { gap: 14 },
          {
            one: body("牌子"),
            m_x0: small("x0"),
            m_y0: small("y0"),
            two: body("气泡"),
            m_x1: small("x1"),
            m_y1: small("y1"),
          },
        ),
        out: row(
          { gap: 16 },
          {
            m_path: small("导出文件名", 400),
            m_btn_export: button("导出", { width: 190, height: 96 }),
            m_copy: small("点这里复制", 270),
          },
        ),
        m_text: inputField({ hint: "导出的内容", width: 930, height: 560, wrap: true }),
      },
    ),
    m_hint: noteOnDark("点空格选格，点大格选中它；井可以拖动", { centerX: 0, top: 796 }),
  }),
);
export type UI_VQWaBaoEditorView = UI<typeof UI_VQWaBaoEditorView>;
