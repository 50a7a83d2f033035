import { component, controller, list, type UI } from "../../../engine";
import {
  button,
  buttonRow,
  note,
  roundButton,
  sectionTitle,
  sign,
  tick,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQGMG";

/** `m_on` is 1 while it is switched on. */
const Operation = () =>
  button(
    "",
    { kind: "blue", size: "pair" },
    {
      on: sign("tick", 64, { right: 6, top: -8, touchable: false }).shownOn("m_on", 1),
      m_on: controller(2),
    },
  );

/** The testers' panel: what runs at a tap, and what is ticked and runs in one go. */
export const UI_VQGMGView = component(
  PACKAGE,
  "VQGMGView",
  windowFrame(
    { title: "自动游玩", height: 1420, gap: 32 },
    {
      now: sectionTitle("现在就做"),
      m_list_opera: list(Operation(), {
        layout: "flow",
        columns: 2,
        gap: 24,
        scroll: false,
      }),
      round: sectionTitle("走一圈"),
      m_list_oneKey: list(tick("　"), { gap: 26, grow: 1, align: "start", padding: [10, 60] }),
      hint: note("勾上的按顺序一件件做，弹出来的窗口自己会关"),
      foot: buttonRow(
        { m_btn_back: roundButton("back"), m_btn_oneKey: button("一键执行", { size: "main" }) },
        { justify: "between", gap: 0 },
      ),
    },
  ),
);
export type UI_VQGMGView = UI<typeof UI_VQGMGView>;
