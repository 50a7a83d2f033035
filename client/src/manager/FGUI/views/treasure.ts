/*
 * Builds a lookup table of window entries and passes it through `windows`, exporting the result.
 * Each entry gives a package name and a `view` function, and some add a `module` value from
 * `VQModuleEm`. Building the table loads no view code, because the dynamic imports sit inside
 * functions that have yet to run. Calling `view` starts the import and yields a promise of the
 * view class, picked from the loaded module by its export name. The entries share no state and
 * need no order among themselves.
 */
import { VQModuleEm } from "../../../../message/enums";
import { windows } from "../UIInfo";

/** Antiques, lingbao, magic weapons, collections and soul vessels. */
export const treasureViews = windows({
  VQAntiqueLvupSucessView: {
    packageName: "VQAntique",
    // The import is inside an arrow function, so the view's code is requested when `view` is
    // called, not when this table is evaluated. A static import here would pull the view into the
    // initial load. The spelling `Sucess` is the same in the key, the path and the export, so a
    // rename has to change all three.
    view: () =>
      import("../../../module/VQAntique/VQAntiqueLvupSucessView").then(
        (m) => m.VQAntiqueLvupSucessView,
      ),
  },
  VQAntiqueStarUpView: {
    packageName: "VQAntique",
    // The arrow returns the promise itself, so a failed download or an error while the module
    // evaluates reaches the caller as a rejection; no entry here catches it.
    view: () =>
      import("../../../module/VQAntique/VQAntiqueStarUpView").then((m) => m.VQAntiqueStarUpView),
  },
  VQArtifactSkillView: {
    packageName: "VQAntique",
    // The code folder and the package differ here: the class comes from `VQArtifactSkill`, while
    // `packageName` is `VQAntique`. One can't be derived from the other, which is why both are
    // written out.
    view: () =>
      import("../../../module/VQArtifactSkill/VQArtifactSkillView").then(
        (m) => m.VQArtifactSkillView,
      ),
  },
  VQArtifactUpView: {
    packageName: "VQAntique",
    // Another view whose folder, `VQGetNewArtifact`, doesn't match its package. Moving the source
    // file changes this path only, and `packageName` stays as it is.
    view: () =>
      import("../../../module/VQGetNewArtifact/VQArtifactUpView").then((m) => m.VQArtifactUpView),
  },
  VQCollectionAtlasListView: {
    packageName: "VQCollection",
    module: VQModuleEm.VQCollection,
    // `VQModuleEm.VQCollection` is read while the table is being built, so the enum import is a
    // real runtime dependency, unlike the view, which waits for the call.
    view: () =>
      import("../../../module/VQCollection/VQCollectionAtlasListView").then(
        (m) => m.VQCollectionAtlasListView,
      ),
  },
  VQCollectionAtlasLvView: {
    packageName: "VQCollection",
    // No `module` is set here, although the list view above has one from the same package. The
    // field is chosen per window and does not follow from `packageName`.
    view: () =>
      import("../../../module/VQCollection/VQCollectionAtlasLvView").then(
        (m) => m.VQCollectionAtlasLvView,
      ),
  },
  VQCollectionBagView: {
    packageName: "VQCollection",
    module: VQModuleEm.VQCollection,
    // Calling this again doesn't run the view's module a second time: once an import has
    // succeeded, the module system hands back the same instance, so the same class comes out.
    view: () =>
      import("../../../module/VQCollection/VQCollectionBagView").then((m) => m.VQCollectionBagView),
  },
  VQCollectionDecomposeView: {
    packageName: "VQCollection",
    module: VQModuleEm.VQCollection,
    // The path is a plain string literal, which lets a bundler find the target at build time and
    // split it into its own chunk. A path put together from the key would lose that, along with
    // the type check on the export.
    view: () =>
      import("../../../module/VQCollection/VQCollectionDecomposeView").then(
        (m) => m.VQCollectionDecomposeView,
      ),
  },
  VQCollectionMainView: {
    packageName: "VQCollection",
    module: VQModuleEm.VQCollection,
    // `then` unwraps the module namespace, so the promise resolves to the class itself. Without it
    // the caller would receive an object holding the class under its export name.
    view: () =>
      import("../../../module/VQCollection/VQCollectionMainView").then(
        (m) => m.VQCollectionMainView,
      ),
  },
  VQCollectionNameView: {
    packageName: "VQCollection",
    // Relative paths are resolved from this file's folder, so the three steps up lead to
    // `client/src`, where `module` lies. Moving this table to another depth breaks the paths in
    // it.
    view: () =>
      import("../../../module/VQCollection/VQCollectionNameView").then(
        (m) => m.VQCollectionNameView,
      ),
  },
  VQCollectionSpeedUpView: {
    packageName: "VQCollection",
    // Carries no `module`, like the name and tips windows of this package.
    view: () =>
      import("../../../module/VQCollection/VQCollectionSpeedUpView").then(
        (m) => m.VQCollectionSpeedUpView,
      ),
  },
  VQCollectionTalentUpView: {
    packageName: "VQCollection",
    module: VQModuleEm.VQCollection,
    // Differs from the next entry only by `Up` in key, path and export. Mixing the two would still
    // compile if path and export were swapped together, and the wrong window would open.
    view: () =>
      import("../../../module/VQCollection/VQCollectionTalentUpView").then(
        (m) => m.VQCollectionTalentUpView,
      ),
  },
  VQCollectionTalentView: {
    packageName: "VQCollection",
    module: VQModuleEm.VQCollection,
    // The member access on `m` is checked against the real exports, so renaming the class without
    // changing this line is a compile error, not an undefined view at run time.
    view: () =>
      import("../../../module/VQCollection/VQCollectionTalentView").then(
        (m) => m.VQCollectionTalentView,
      ),
  },
  VQCollectionTipsView: {
    packageName: "VQCollection",
    view: () =>
      import("../../../module/VQCollection/VQCollectionTipsView").then(
        (m) => m.VQCollectionTipsView,
      ),
  },
  VQHQAllSvrRewardView: {
    packageName: "VQHQ",
    // In this package the entries split too: the main, form, select and zhaohun views, among
    // others, carry `VQModuleEm.VQHQ`, while this one leaves the field out.
    view: () =>
      import("../../../module/VQHQ/VQHQAllSvrRewardView").then((m) => m.VQHQAllSvrRewardView),
  },
  VQHQHLFormView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    view: () => import("../../../module/VQHQ/VQHQHLFormView").then((m) => m.VQHQHLFormView),
  },
  VQHQHLGetView: {
    packageName: "VQHQ",
    view: () => import("../../../module/VQHQ/VQHQHLGetView").then((m) => m.VQHQHLGetView),
  },
  VQHQHLSelectView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    // `HLSelect` has a `module` and `HLGet` above has none, so copying a neighbouring entry for a
    // new window means deciding on that field afresh.
    view: () => import("../../../module/VQHQ/VQHQHLSelectView").then((m) => m.VQHQHLSelectView),
  },
  VQHQHunHuanView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    view: () => import("../../../module/VQHQ/VQHQHunHuanView").then((m) => m.VQHQHunHuanView),
  },
  VQHQHunLingView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    view: () => import("../../../module/VQHQ/VQHQHunLingView").then((m) => m.VQHQHunLingView),
  },
  VQHQHunZhuView: {
    packageName: "VQHQ",
    view: () => import("../../../module/VQHQ/VQHQHunZhuView").then((m) => m.VQHQHunZhuView),
  },
  VQHQLotteryView: {
    packageName: "VQHQ",
    view: () => import("../../../module/VQHQ/VQHQLotteryView").then((m) => m.VQHQLotteryView),
  },
  VQHQMainView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    view: () => import("../../../module/VQHQ/VQHQMainView").then((m) => m.VQHQMainView),
  },
  VQHQPanFormView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    view: () => import("../../../module/VQHQ/VQHQPanFormView").then((m) => m.VQHQPanFormView),
  },
  VQHQPropDetailView: {
    packageName: "VQHQ",
    // Two windows opened one after the other from this package still load separate view modules,
    // since each path names its own file.
    view: () => import("../../../module/VQHQ/VQHQPropDetailView").then((m) => m.VQHQPropDetailView),
  },
  VQHQSkillTip: {
    packageName: "VQHQ",
    view: () => import("../../../module/VQHQ/VQHQSkillTip").then((m) => m.VQHQSkillTip),
  },
  VQHQStoneTip: {
    packageName: "VQHQ",
    view: () => import("../../../module/VQHQ/VQHQStoneTip").then((m) => m.VQHQStoneTip),
  },
  VQHQZhaoHunTip: {
    packageName: "VQHQ",
    // The tip and the view below share a name stem but are separate windows with separate modules;
    // only the view carries a `module`.
    view: () => import("../../../module/VQHQ/VQHQZhaoHunTip").then((m) => m.VQHQZhaoHunTip),
  },
  VQHQZhaoHunView: {
    packageName: "VQHQ",
    module: VQModuleEm.VQHQ,
    view: () => import("../../../module/VQHQ/VQHQZhaoHunView").then((m) => m.VQHQZhaoHunView),
  },
  VQLingBaoAdvanceSuccessView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoAdvanceSuccessView").then(
        (m) => m.VQLingBaoAdvanceSuccessView,
      ),
  },
  VQLingBaoBagLvView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoBagLvView").then((m) => m.VQLingBaoBagLvView),
  },
  VQLingBaoDevelopMainView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    // The key is the name under which the entry is found in the table, and it equals the export
    // name here. Nothing in the loader ties them together, so the match has to be kept by hand.
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoDevelopMainView").then(
        (m) => m.VQLingBaoDevelopMainView,
      ),
  },
  VQLingBaoLvupView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoLvupView").then((m) => m.VQLingBaoLvupView),
  },
  VQLingBaoMainView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoMainView").then((m) => m.VQLingBaoMainView),
  },
  VQLingBaoPresetNameView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoPresetNameView").then(
        (m) => m.VQLingBaoPresetNameView,
      ),
  },
  VQLingBaoRecView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoRecView").then((m) => m.VQLingBaoRecView),
  },
  VQLingBaoStarupView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoStarupView").then((m) => m.VQLingBaoStarupView),
  },
  VQLingBaoView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () => import("../../../module/VQLingBao/VQLingBaoView").then((m) => m.VQLingBaoView),
  },
  VQStoryAntiqueBagView: {
    packageName: "VQAntique",
    // Grouped among other packages' entries, but it belongs to `VQAntique` by both folder and
    // package. Position in the object has no effect on the lookup by key.
    view: () =>
      import("../../../module/VQAntique/VQStoryAntiqueBagView").then(
        (m) => m.VQStoryAntiqueBagView,
      ),
  },
  VQMagicWeaponAttrTip: {
    packageName: "VQMagicWeapon",
    // `smallPanels` exports several views, so its file name is not the class name. Four entries
    // import it, and whichever is called first loads the code for the other three as well.
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponAttrTip),
  },
  VQMagicWeaponBagView: {
    packageName: "VQMagicWeapon",
    module: VQModuleEm.VQMagicWeapon,
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponBagView").then(
        (m) => m.VQMagicWeaponBagView,
      ),
  },
  VQMagicWeaponChooseDeputyView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponChooseDeputyView").then(
        (m) => m.VQMagicWeaponChooseDeputyView,
      ),
  },
  VQMagicWeaponChooseMainView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponChooseMainView").then(
        (m) => m.VQMagicWeaponChooseMainView,
      ),
  },
  VQMagicWeaponMainView: {
    packageName: "VQMagicWeapon",
    module: VQModuleEm.VQMagicWeapon,
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponMainView").then(
        (m) => m.VQMagicWeaponMainView,
      ),
  },
  VQMagicWeaponNewGetView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponNewGetView").then(
        (m) => m.VQMagicWeaponNewGetView,
      ),
  },
  VQMagicWeaponNewSuitView: {
    packageName: "VQMagicWeapon",
    // Takes a different export from the same `smallPanels` module, so the class name after `m.` is
    // all that tells this loader from its siblings.
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponNewSuitView),
  },
  VQMagicWeaponRestrainView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponRestrainView),
  },
  VQMagicWeaponShowView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponShowView").then(
        (m) => m.VQMagicWeaponShowView,
      ),
  },
  VQMagicWeaponSkillDescTip: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponSkillDescTip),
  },
  VQMagicWeaponStarupSuccessView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponStarupSuccessView").then(
        (m) => m.VQMagicWeaponStarupSuccessView,
      ),
  },
  VQMagicWeaponStarupView: {
    packageName: "VQMagicWeapon",
    module: VQModuleEm.VQMagicWeapon,
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponStarupView").then(
        (m) => m.VQMagicWeaponStarupView,
      ),
  },
  VQMagicWeaponTip: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponTip").then((m) => m.VQMagicWeaponTip),
  },
  VQMagicWeaponTujianView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponTujianView").then(
        (m) => m.VQMagicWeaponTujianView,
      ),
  },
  VQTipsLingBaoFragmentView: {
    packageName: "VQLingBao",
    // The key starts with `VQTips`, yet folder and package are both `VQLingBao`, so a prefix of
    // the key is no guide to either.
    view: () =>
      import("../../../module/VQLingBao/VQTipsLingBaoFragmentView").then(
        (m) => m.VQTipsLingBaoFragmentView,
      ),
  },
  VQTipsLingBaoView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQTipsLingBaoView").then((m) => m.VQTipsLingBaoView),
  },
  VQTreasureView: {
    packageName: "VQTreasure",
    // The one entry here that uses the `VQTreasure` package.
    view: () => import("../../../module/VQTreasure/VQTreasureView").then((m) => m.VQTreasureView),
  },
  VQZhenBaoSkillUpSuccessView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQZhenBaoSkillUpSuccessView").then(
        (m) => m.VQZhenBaoSkillUpSuccessView,
      ),
  },
  VQZhiBaoStarUpView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQZhiBaoStarUpView").then((m) => m.VQZhiBaoStarUpView),
  },
  VQZhibaoStarUpSuccessView: {
    packageName: "VQAntique",
    // Written `Zhibao`, where the entry above has `ZhiBao`. The path must keep this exact case,
    // since a case-sensitive file system treats the two spellings as different files.
    view: () =>
      import("../../../module/VQAntique/VQZhibaoStarUpSuccessView").then(
        (m) => m.VQZhibaoStarUpSuccessView,
      ),
  },
});
