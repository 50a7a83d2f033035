import type { Closed } from "../../../message/reason";
import { VQFunctionOpenTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

/** For `offer`: while the function is closed. No id is no gate. */
export function whyNotOpen(id: number | null | undefined): Closed | undefined {
  if (VQFunctionOpenMgr.ins.isOpen(id)) return undefined;
  return { closed: VQFunctionOpenMgr.notOpenHint(VQFunctionOpenTbl.getCfg(id ?? 0)) };
}
