import { FunctionOpenType as F } from "../../../message/enums";
import { VQGamePlayTbl } from "../../tbl";
import { campGates } from "../VQMainCampsite/campGates";

/** Functions that lie in the windows of another, or on its page. */
// oxfmt-ignore
const INNER: readonly (readonly [outer: F, ...inner: readonly number[]])[] = [
  [F.EquipBag, F.EquipQuickRefine, F.EquipGem, F.EquipMark],
  [F.Pet, F.PetFriend, F.PetHole],
  [F.Partner, F.PartnerDispatch],
  [F.ExploreLand, F.WorldIdol, F.HuoShop, F.SideTower],
  [F.Activity, F.Digging],
  [F.Guild, F.GuildRuinHunt],
];
const GUILD_MODES = 1;

/** The function whose entrance leads to one that has none on the main screen. */
export function outerFunction(id: number): F | undefined {
  const outer = INNER.find(([, ...inner]) => inner.includes(id))?.[0];
  if (outer) return outer;
  if (campGates.some(({ type }) => type === id)) return F.Campsite;
  const mode = VQGamePlayTbl.getAllCfg().find(({ funcOpenId }) => funcOpenId === id);
  // The play hall opens with the arena.
  const page = mode && (mode.type === GUILD_MODES ? F.Guild : F.Arena);
  return page === id ? undefined : page;
}
