/*
 * Binds further explore sheets to accessor classes that add nothing of their own, so every lookup
 * on them comes from the shared `table` base.
 */
import { table } from "./accessor";
import * as tbl from "./rows/explore";

export class VQAdventureTbl extends table(tbl.VQAdventure, "id") {}

export class VQExploreButtonSetTbl extends table(tbl.VQExploreButtonSet, "id") {}

export class VQExploreEventFuYuanTbl extends table(tbl.VQExploreEventFuYuan, "id") {}

export class VQExploreEventFuYuanItemTbl extends table(tbl.VQExploreEventFuYuanItem, "id") {}

/**
 * Keyed by its `everydayFuYuanTrigger` column in place of an id, so `getCfg` expects that value.
 */
export class VQExploreEventFuYuanTriggerTbl extends table(
  tbl.VQExploreEventFuYuanTrigger,
  "everydayFuYuanTrigger",
) {}

export class VQExploreEventZhuxianTbl extends table(tbl.VQExploreEventZhuxian, "id") {}

export class VQExploreLimitTbl extends table(tbl.VQExploreLimit, "id") {}

export class VQExplorePrivilegeTbl extends table(tbl.VQExplorePrivilege, "id") {}

export class VQExploreSkillClientTbl extends table(tbl.VQExploreSkillClient, "id") {}

export class VQExploreUiEffectTbl extends table(tbl.VQExploreUiEffect, "id") {}

export class VQPrivilegeTypeTbl extends table(tbl.VQPrivilegeType, "id") {}
