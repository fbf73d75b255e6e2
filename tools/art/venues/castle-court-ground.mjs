// The castle court at the blue hour: what never changes, and the stonework that its decorations share. x runs from -660 to 1740.
import {seed,rnd,pick,each,times,sin,cos,lerp,pt,mix,tone,lit,haze,lin,rad,DOWN,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,sag,trace,scatter,scallop,heart,ring,
  tube,drum,turned,leafPath,tree,thicket,shrub,tuft,rose,glow,glint,ripple} from './shapes.mjs';

export const STONE=['#FBF4FF','#CFC6F2','#8C82CC','#483C88'], WORN=['#DCC4CC','#AC90B0','#705C94','#403064'], SILVER=['#FFFFFF','#DCE0F8','#9298D0','#505090'],
  ROYAL=['#C48CFF','#8440DC','#4E209C','#2E1268'], SLATE=['#A480AC','#785890','#503870','#2C2250'], GOLD=['#FFFBE0','#FFDC8C','#D89C50','#8C5630'],
  IVORY=['#FFFFFF','#FFF2DC','#D8B8CC','#8C6494'], LILAC=['#F4E4FF','#C8A0FC','#8C5CDC','#54309C'], DRIFT=['#B8988C','#8C6C74','#604860','#3C2C48'],
  YEW=['#101C48','#163860','#205C70','#3C8888','#88C4A8'], DRY=['#34385C','#50586C','#787C74','#A09C80','#C8BC98'], NIGHT='#1C1858', HOLE='#261C50', WARM='#FFD484';
export const LIP=1012, FOOT=1128; // the terrace's edge, and the foot of its wall
export const box=(x,y,w,h,fill,edge,k=2)=>path(`M${pt([x,y])}h${w}v${h}h${-w}Z`,fill,edge,k);
export const arch=(x,y,r,h)=>`M${pt([x-r,y])}v${r-h}a${r} ${r} 0 0 1 ${2*r} 0v${h-r}Z`;
export const shade=(x,y,a,b=a*.34)=>blur(5,.42,oval(x+a*.22,y+b*.2,a,b,NIGHT));
export const pool=(x,y,r,o=.5)=>oval(x,y,r,r*.44,rad([[0,WARM,o],[.5,'#F8A8A0',o*.4],[1,'#F8A8C0',0]]));
export const star=(x,y,r)=>poly(times(10,i=>[x+sin(i*36)*r*(i%2?.46:1),y-cos(i*36)*r*(i%2?.46:1)]));
export const spark=(x,y,r=4)=>stamp('spark',()=>glow(0,0,17,WARM,.85)+oval(0,0,4,4,'#FFFDF0'),x,y,r/4);
export const ashlar=(x,y,w,h,m,count=w*h/1100)=>each(Math.round(count),()=>
  `<rect x="${(x+rnd(0,w-24)).toFixed()}" y="${(y+Math.floor(rnd(0,h/15-1))*15+3).toFixed()}" width="${rnd(16,27).toFixed()}" height="11" rx="4" fill="${pick([m[0],m[2]])}" opacity=".3"/>`);

// ---------- windows, towers, balustrades
export const casement=(x,y,r,h,m,isLit)=>(isLit?glow(x,y-h/2,h*.95,WARM,.5):'')+path(arch(x,y+2,r+4,h+6),lit(m,.85),m[3],1.6)
  +path(arch(x,y,r,h),isLit?lin(['#FFB858','#FFE8A0','#FFFCE4'],DOWN):lin([HOLE,'#443C84'],DOWN),m[3],1.6)+line(`M${x} ${y}v${-h}M${x-r} ${y-h+r+2}h${2*r}`,isLit?GOLD[2]:m[2],2)+box(x-r-6,y,2*r+12,5,m[0],m[3],1.4);
export const spire=(x,y,r,h,m)=>{const d=`M${x-r} ${y}Q${x-r*.3} ${y-h*.4} ${x} ${y-h}Q${x+r*.3} ${y-h*.4} ${x+r} ${y}a${r} ${r*.3} 0 0 1 ${-2*r} 0Z`,rows=Math.round(h/17);
  return path(d,round(m),m[3])+clip(d,line(each(rows,j=>each(9,i=>{const u=(i-4.5+j%2*.5)*15;return `M${pt([x+u,y-j*17+r*.2-u*u/r*.26])}q7.5 11 15 0`})),m[3],1.5,.4))
    +line(`M${x-r*.58} ${y-h*.08}Q${x-r*.22} ${y-h*.4} ${x-r*.06} ${y-h*.74}`,'#FFFFFF',3.5,.45)};
// A round tower from y up to top, with a corbelled gallery.
export const shaft=(x,y,top,r,m)=>path(`M${x-r} ${top}V${y}a${r} ${r*.3} 0 0 0 ${2*r} 0V${top}Z`,round(m),m[3])+ashlar(x-r+3,top+30,2*r-6,y-top-30,m)
  +fade(.35,path(`M${x-r} ${top}v34a${r} ${r*.3} 0 0 0 ${2*r} 0v-34Z`,m[3]))+each(7,i=>{const a=i*26-78;return box(x+sin(a)*(r+2)-3.5,top+16+cos(a)*r*.3,7,13,lit(m,.8-i*.1),m[3],1.3)})
  +path(`M${x-r-7} ${top}v18a${r+7} ${r*.3} 0 0 0 ${2*r+14} 0v-18Z`,round(m),m[3]);
export const baluster=(x,y,m)=>stamp('baluster-'+m[1].slice(1),()=>path('M-6 0v-4l3-2C-11-14-5-22-3-30l-3-3v-4h12v4l-3 3C5-22 11-14 3-6l3 2v4Z',round(m),m[3],1.5),x,y);
export const post=(x,y,m,h=52)=>box(x-13,y-h,26,h,round(m),m[3])+box(x-17,y-h-7,34,9,body(m),m[3]);
export const balustrade=(a,b,m,gaps=0)=>{const k=Math.round((b-a)/19);return each(k,i=>rnd()<gaps?'':baluster(lerp(a,b,(i+.5)/k),LIP,m))+box(a,LIP-45,b-a,10,lin([m[0],m[1]],DOWN),m[3])};
export const wall=(a,b,m)=>box(a,LIP,b-a,FOOT-LIP,lin([lit(m,.42),lit(m,.12)],DOWN),m[3])+ashlar(a,LIP+12,b-a,FOOT-LIP-20,m)+fade(.3,box(a,LIP,b-a,22,m[3]))
  +box(a,LIP-2,b-a,12,lin([m[0],m[1]],DOWN),m[3])+box(a,FOOT-12,b-a,14,lit(m,.4),m[3]);
export const lamp=(x,y,k,isLit=true)=>{const m=isLit?SILVER:SLATE,globe=(u,v)=>(isLit?glow(u,v,46,WARM,.75):'')+oval(u,v,10,11,isLit?rad(['#FFFFFF','#FFF4C0','#FFC868']):WORN[1],isLit?GOLD[2]:m[3],1.5)+path(`M${u-6} ${v-9}l6-8 6 8Z`,m[1],m[3],1.4);
  return at(x,y,k,tube('M0 0V-76M0-44Q-24-34-24-56M0-44Q24-34 24-56',3.5,m)+turned(0,0,[[10,0],[5,8],[3,20]],m)+globe(-24,-65)+globe(24,-65)+globe(0,-86))};
export const raceme=(x,y,k,m)=>stamp('raceme-'+m[1].slice(1),()=>each(17,(i,t)=>oval(sin(i*137)*11*(.15+t*.85),54-t*52+t*(1-t)*-14,3.4+t*2.6,4+t*2.4,lit(m,.15+t*.65+rnd(-.1,.15)),m[3],.9)),x,y,k);

// ---------- the sky, and the valley with the places of the earlier weddings
const LOVERS=[[670,560],[596,484],[592,432],[634,410],[668,446],[710,404],[752,432],[742,490]]; // a constellation, until the balloon stands before it
const sky=()=>{seed(2);return box(-660,0,2400,900,lin([[0,'#141A68'],[.3,'#22349C'],[.54,'#4458CC'],[.7,'#9080DC'],[.8,'#F0A8C8'],[.88,'#FFD8B0']],DOWN))
  +each(190,()=>{const y=rnd(0,560),r=rnd(1,2.4);return fade((1-y/700).toFixed(1),oval(rnd(-660,1740),y,r,r,'#F0F0FF'))})+each(26,()=>glint(Math.round(rnd(-660,1740)),Math.round(rnd(130,470)),Math.round(rnd(5,10))))
  +line(poly(LOVERS),'#C8D0FF',1.5,.4)+each(LOVERS,([x,y],i)=>glow(x,y,16,'#C8D0FF',.6)+glint(x,y,i%3?6:10))+glow(-250,420,190,'#C8D0FF',.55)+path('M-258 368A54 54 0 1 0-200 440A46 46 0 0 1-258 368Z',body(GOLD))};
const cloud=(x,y,k)=>fade(.6,at(x,y,k,path('M-190 14Q-170-6-120-4Q-104-30-56-22Q-20-52 30-28Q78-38 98-10Q170-12 196 14Q0 28-190 14Z',lin(['#6C6CD8','#A488E0','#FFC0CC'],DOWN))));
const cottage=(x,y)=>box(x-11,y-15,22,15,'#9488D4')+path(`M${x-14} ${y-14}l14-13 14 13Z`,'#44348C')+spark(x,y-7,2.6);
const wheel=(x,y)=>line(`M${x-22} ${y+66}L${x} ${y}l22 66`+each(6,i=>`M${pt([x+50*cos(i*30),y+50*sin(i*30)])}L${pt([x-50*cos(i*30),y-50*sin(i*30)])}`),'#D8C0F4',2)+oval(x,y,50,50,'none','#F4C8E8',3)+each(12,i=>spark(x+50*cos(i*30),y+50*sin(i*30),3.4));
const valley=()=>{seed(4);const ridge=(p,a,b)=>path(curve(p)+'V960H-660Z',lin([a,b],[0,640,0,900],true));
  return ridge([[-660,690],[-520,640],[-330,716],[-90,670],[120,716],[600,700],[1080,706],[1260,650],[1440,700],[1620,636],[1740,680]],'#6C60C4','#A888D8')
    +box(-660,752,900,140,lin(['#FFC8C0','#9484DC','#4858C0'],DOWN))+each(22,()=>line(`M${pt([rnd(-480,20),rnd(762,850)])}h${rnd(14,50).toFixed()}`,'#FFE8D8',2,.55))
    +path('M-250 786q40-22 96 0Z','#3C3C98')+path('M-206 756L-420 722v44Z',lin([[0,'#FFF4C0',0],[1,'#FFF4C0',.8]],[0,0,1,0]))+path('M-210 778l3-42h10l3 42Z','#F0E4F8')+line('M-206 764h8M-205 748h6','#E0709C',6)+spark(-202,732,6)
    +ridge([[-660,770],[-500,800],[-340,858],[-120,850],[80,790],[600,770],[1080,780],[1300,770],[1500,756],[1740,780]],'#4848AC','#2C3488')
    +wheel(1440,712)+box(1290,716,24,80,'#A498DC')+path('M1286 718l16-52 16 52Z','#44348C')+spark(1302,736,6)+each(scatter(30,1370,820,250,36),([x,y])=>cottage(Math.round(x),Math.round(y)))
    +each(19,i=>thicket(-640+i*132,908+rnd(-6,6),rnd(.62,.8),haze(YEW,.25,'#3840A0'),i%2))};
const DIM=haze(STONE,.4,'#5450B0');
const outwork=(x,top,r)=>shaft(x,912,top,r,DIM)+spire(x,top+2,r+15,r*2.7,haze(ROYAL,.3,'#3C3C9C'))+oval(x,top-r*2.7,5,5,GOLD[1])+casement(x,top+110,11,42,DIM,true)+casement(x,top+200,11,42,DIM,true);
export const merlons=side=>each(5,i=>{const a=i*36-72;return box(1004+sin(a)*66-13,794+side*cos(a)*20-24,26,30,side>0?lit(DIM,.9-i*.17):DIM[2],DIM[3])})
  +(side>0?path('M928 800v18a76 21 0 0 0 152 0v-18a76 21 0 0 1-152 0Z',round(DIM),DIM[3]):'');
const bastion=()=>shaft(1004,906,800,68,DIM)+oval(1004,800,75,21,DIM[3])+merlons(-1)+merlons(1);

// ---------- the garden on both sides of the court
const topiary=(x,y,k)=>shade(x,y,40*k)+stamp('topiary',()=>tube('M0-30V-120',5,DRIFT)+turned(0,0,[[18,0],[9,9],[22,22],[25,38]],STONE)+oval(0,-38,25,8,YEW[0],STONE[3])+shrub(0,-84,.8,YEW)+shrub(0,-142,.56,YEW)
  +each([[-22,-92],[8,-100],[24,-76],[-6,-72],[-10,-150],[13,-140]],([u,v],i)=>rose(u,v,8.5,i%2?LILAC:IVORY)),x,y,k);
const jar=(x,y,k)=>pool(x,y,110*k,.55)+at(x,y,k,path('M-15 0L-18-34H18L15 0Q0 7-15 0Z',lin(['#FFC868','#FFFCE4'],DOWN),GOLD[2],2)+oval(0,-34,18,6,'#FFF4C8',GOLD[2],2)+path(heart(0,-14,7),GOLD[2])+glow(0,-26,46,WARM,.5));
const roses=(x,y,k)=>shade(x,y,56*k,16*k)+shrub(x,y-32*k,k,YEW)+each(scatter(6,x,y-40*k,36*k,26*k),([u,v],i)=>rose(u,v,rnd(9,13),i%3?LILAC:IVORY));
const hedge=(a,b,y)=>shade((a+b)/2,y,(b-a)/2,14)+each(Math.round((b-a)/46),(_,t)=>shrub(lerp(a,b,t),y-18,.62,YEW))+each(Math.round((b-a)/44),(i,t)=>rose(lerp(a,b,t)+rnd(-8,8),y-rnd(16,36),10,i%2?LILAC:IVORY));
// A round flower bed: clipped yew about rings of roses, and a light in the middle.
const parterre=(x,y,a)=>{const R=ring(x,y),turn=(r,k,draw)=>each(times(k,i=>i*360/k).sort((p,q)=>cos(p)-cos(q)),(w,i)=>draw(...R(r,w),i));
  return shade(x,y+6,a*1.05,a*.44)+oval(x,y,a,a*.44,YEW[1])+each([[.72,20],[.46,13]],([q,k],j)=>turn(a*q,k,(u,v,i)=>oval(u,v+5,13,7,YEW[2])+rose(u,v,11,j?ROYAL:i%2?LILAC:IVORY)))
    +jar(x,y+8,1.1)+turn(a,Math.round(a/6.5),(u,v)=>shrub(u,v-8,.36,YEW))};
const basin=(x,y)=>shade(x,y+14,210,70)+drum(x,y+16,200,20,DIM)+oval(x,y-3,182,76,lin(['#28349C','#5C78E4','#B8A8F0'],DOWN),DIM[3])+pool(x,y+10,130,.5)+ripple(x,y+6,70)+ripple(x,y+10,130,.4)
  +turned(x,y,[[30,0],[13,18],[11,60],[56,84],[66,96]],STONE)+oval(x,y-96,66,20,'#8CA8F8',STONE[3])+turned(x,y-96,[[12,0],[7,20],[12,44],[5,56]],STONE)+glow(x,y-150,110,'#C8DCFF',.5)
  +each([-1,-.55,.55,1],s=>line(`M${x} ${y-152}C${x+s*30} ${y-250} ${x+s*104} ${y-190} ${x+s*122} ${y+16-Math.abs(s)*16}`,'#E0F0FF',3.5,.75)+glint(x+s*122,y+12-Math.abs(s)*16,9))
  +each([[-140,14],[-70,46],[96,40],[146,-6]],([u,v])=>oval(x+u,y+v+4,15,6,LILAC[1],LILAC[3],1.4)+spark(x+u,y+v-3,4.5));
const spokes=(x,y,r)=>line(each(6,i=>`M${pt([x+r*cos(i*30),y+r*sin(i*30)])}L${pt([x-r*cos(i*30),y-r*sin(i*30)])}`),GOLD[1],3)+oval(x,y,r,r,'none',GOLD[3],10)+oval(x,y,r,r,'none',GOLD[1],6)+oval(x,y,9,9,body(GOLD),GOLD[3]);
const coach=(x,y)=>shade(x,y,190,30)+pool(x,y+6,230,.35)+at(x,y,1.12,tube('M-150-96q-22-4-12 22Q-130-40 0-44Q120-40 140-84l26-4M130-50L216-14',6,GOLD)+path('M112-112q26-8 54 0v16h-54Z',body(ROYAL),ROYAL[3])
  +path('M0-214C70-226 116-180 112-126C108-70 56-46 0-48C-56-46-108-70-112-126C-116-180-70-226 0-214Z',rad(SILVER.slice(0,3),[.32,.28,.85]),SILVER[3],3)+line('M-8-214C-62-190-62-80-26-49M8-214C62-190 62-80 26-49',GOLD[2],3)
  +path(arch(0,-62,33,126),body(ROYAL),GOLD[2],3)+casement(0,-120,20,52,GOLD,true)+each([-78,78],u=>oval(u,-142,16,24,lin(['#FFB858','#FFFCE4'],DOWN),GOLD[2],3))+path(heart(0,-90,11),GOLD[1],GOLD[3],1.5)
  +path('M-20-213l-7-28 16 12 11-22 11 22 16-12-7 28Z',body(GOLD),GOLD[3])+spokes(-96,-50,50)+spokes(100,-40,40));
const peacock=(x,y)=>shade(x,y,70,14)+at(x,y,1,each([[104,11],[68,8]],([r,k])=>each(k,(_,t)=>at(0,-34,1,path(`M0 0Q-26 ${-r*.9} 0 ${-r-8}Q26 ${-r*.9} 0 0Z`,lin(['#68D8C0','#20709C'],DOWN),'#143C68',1.6)+oval(0,-r+14,8,10,GOLD[1])+oval(0,-r+15,4.5,6,ROYAL[2]),lerp(-92,92,t))))
  +line('M-6-14V0M6-14V0M0-98l-7-11M0-98v-13M0-98l7-11',GOLD[1],2.5)+path('M0-12C-30-14-22-46-9-58C-6-70-14-98 0-98C14-98 8-70 10-58C22-46 30-14 0-12Z',body(['#88B8FF','#3C5CE8','#28309C']),'#181C68',2)+path('M-7-90l-12 5 12 3Z',GOLD[1])+oval(-2,-89,2.2,2.2,'#FFFFFF'));
// The court is laid in rings about its middle; all stones of a tone are one shape.
const setts=()=>{const tones=['','',''];
  for(let j=0;j<17;j++){const r=150+j*48,k=Math.round(r/11);for(let i=0;i<k;i++){const q=times(4,n=>ring(646,1380)(r+(n>1?40:0),(i+j%2/2+(n==1||n==2?.9:0))*360/k).map(Math.round)),[x,y]=q[0];if(x>-130&&x<1190&&y>1100&&y<1960)tones[Math.floor(rnd(0,3))]+='M'+q.join('L')+'Z'}}
  return each(tones,(d,i)=>fade(.34,path(d,['#7C78CC','#5C58B4','#9088D8'][i],['#7C78CC','#5C58B4','#9088D8'][i],5)))};
const grounds=()=>{seed(6);const court='M-60 1120H1140C1200 1300 1160 1500 860 1560Q760 1590 790 1920H470Q500 1590 380 1560C-60 1520-120 1300-60 1120Z';
  return box(-660,896,2400,130,lin(['#4C489C','#7870BC'],DOWN))+fade(.16,path(each(4,j=>each(40,i=>`M${-660+i*60+j%2*30} ${900+j*28}h30l-4 28h-30Z`)),STONE[1]))+bastion()+outwork(-560,620,54)+outwork(1640,600,56)+outwork(1150,690,40)
    +box(-660,1110,2400,810,lin([[0,'#1C4470'],[.35,'#28607C'],[1,'#122458']],DOWN))+fade(.13,path(each(12,i=>{const a=-1900+i*420;return `M${540+(a-540)*.42|0} 1130h${88}L${a+210} 1920H${a}Z`}),'#8CD8D0'))+each(200,()=>stamp('grass',()=>tuft(0,0,14,'#3C8090',4),rnd(-660,1740),rnd(1150,1750)))
    +line('M-660 1350Q-300 1320 20 1340M1060 1300Q1400 1260 1740 1290','#48489C',90)+path(court,lin([[0,'#38388C'],[.3,'#5050A8'],[1,'#2C2C74']],DOWN),'#8880C8',7)
    +clip(court,setts())
    +blur(9,.5,box(-660,FOOT,2400,26,NIGHT))+wall(-660,1740,DIM)+balustrade(-660,-20,DIM)+balustrade(1100,1740,DIM)
    +each([-560,-380,-200,1280,1460,1640],(x,i)=>path(arch(x,FOOT-12,30,80),lin([HOLE,DIM[2]],DOWN),DIM[1],4)+post(x,LIP,DIM)+(i%2?oval(x,LIP-70,12,12,body(DIM),DIM[3],2):lamp(x,LIP-58,.8)))
    +hedge(-640,-130,1164)+hedge(1210,1720,1156)+topiary(-80,1220,1.15)+topiary(1160,1200,1.15)+topiary(-600,1310,1.15)+at(-340,1336,.86,coach(0,0))+at(1450,1272,.8,basin(0,0))+peacock(1200,1420)+topiary(1690,1310,1.15)+hedge(-620,-60,1610)+parterre(-236,1476,132)+parterre(1296,1500,120)
    +each([[-20,1420,1.2],[20,1520,1.3],[110,1610,1.1],[1090,1520,1.1],[1010,1560,1.2],[900,1600,1]],place=>roses(...place))
    +each([[-1,0],[1,0],[-1,1],[1,1],[-1,2],[1,2]],([side,j])=>jar(630+side*(j?140+j*2:186),1590+j*100,1+j*.16))};
const border=()=>{seed(9);const dark=haze(YEW,.3,NIGHT);
  return each([[-560,1800],[-300,1790],[-50,1770],[190,1800],[900,1800],[1130,1770],[1390,1790],[1650,1800],[-430,1900],[60,1900],[330,1920],[800,1930],[1040,1900],[1520,1910]],([x,y])=>shrub(x,y,2.7,dark))
    +each([[20,1800],[1065,1800],[-440,1790],[1500,1790]],([x,y])=>each(scatter(6,x,y,110,100),([u,v],i)=>rose(u,v,rnd(28,42),i%3?ROYAL:LILAC)))};

export const scenery={back:{sky,clouds:()=>cloud(-420,570,1.1)+cloud(40,620,.8)+cloud(620,630,.7)+cloud(1060,590,.9)+cloud(1420,520,1.2),land:()=>valley()+grounds()},front:{border}};
