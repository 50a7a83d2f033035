export * from "./holdToRepeat";
export * from "./UIComboBox";
export * from "./UIProgressBar";
export * from "./UISlider";
