import type { eUnionWonderType } from "../../../message/enums";
import { ServerTime } from "../../utils/ServerTime";
import { confirm } from "../VQGuild/view/confirm";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { timesDue } from "./rules/carts";
import { placesAt } from "./rules/places";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

/** Pushes the own cart there, 0 home. Whoever would lose a trip that is under way is asked first. */
export function moveCart(kind: eUnionWonderType | 0): void {
  const { ins } = VQGuildWonderMgr;
  const { ownEntry } = ins;
  const move = () => ins.unionWonderBuild(kind);
  const hasRoom = () =>
    !kind || ins.buildersAt(kind).length < placesAt(kind, VQGuildSLGDataMgr.ins.wonderData);
  const losesTrip = ownEntry?.type && timesDue(ownEntry, ServerTime.serverTime) === 0;
  // Where it is full, the server says so.
  if (!losesTrip || !hasRoom()) return move();
  confirm("这一趟还没满，现在推走就白跑了。要推走吗？", move, hasRoom);
}
