// A classic course has no colour styles, but its pages ask for the one in force.
KQ_NS.STYLER = { getCurrentStyleAccessible: () => false };
