// The starter menu: the front-page text and, beside it, the sections as cards. The page calls updateMenuInfo() when it
// has loaded and after every change of the colour scheme.
function updateMenuInfo() {
    var stage = document.getElementById('flashItem');
    var plainMenu = document.getElementById('altflashmenu');
    if (!stage || !plainMenu) return;
    // The page's plain menu holds the same text and the same links, which work on when they are moved.
    if (plainMenu.parentNode !== stage) {
        stage.innerHTML = '';
        stage.appendChild(plainMenu);
    }
    new_ListOutSections(window.parent.course, document.getElementById('listDiv1'));
}
