// The one object through which the scripts of a course reach each other. Pages know it under two names.
var KQ_NS = KQ_NS || {};
var kq_ns = KQ_NS;
