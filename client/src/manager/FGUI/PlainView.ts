import { component, stack, type UI } from "../../../../engine";
import { emptyList, note, windowFrame } from "../../../res/ui/VQCommon";
import { VQGamePanelTbl } from "../../tbl";
import { FUIBase } from "./FUIBase";

const UNNAMED = "敬请期待";

const UI_PlainView = component(
  "VQCommon",
  "PlainView",
  windowFrame(
    { title: UNNAMED, height: 600 },
    {
      middle: stack(
        { grow: 1, fillX: true },
        { m_empty: emptyList("这里还在修建", "小黄先去探路了，\n过些日子再来看看吧") },
      ),
      m_name: note("", { fillX: true, align: "center", fontSize: 30, alpha: 0.6 }),
    },
  ),
);

/** Opens for every entry of the table that names no view of its own. */
export class PlainView extends FUIBase<UI<typeof UI_PlainView>> {
  static override ui = UI_PlainView;

  override onAwake(): void {
    this.ui.m_name.text = this.ui.name;
  }

  /** Its title is the function's, where the jump table leads to it by just one row. */
  override onEnable(args?: unknown): void {
    const rows = VQGamePanelTbl.getAllCfg().filter(
      ({ data: [view, tab] }) => view === this.ui.name && tab === args,
    );
    this.ui.m_ribbon.title = rows.length === 1 ? rows[0].name : UNNAMED;
  }
}
